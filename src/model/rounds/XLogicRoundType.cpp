/*
 * Loads, builds, saves and deletes round types, each with its sets, ends and arrows. Types come
 * either from the database, where loading a type brings in its sets, or from a service record,
 * which is built in memory and refused as a whole if it refers to something unknown here. A new
 * type is stored with its sets by saveAsNewRoundType, whereas save writes only the type itself.
 * The scores and kinds of match are derived from the sets and matchTypeEnum.
 */
#include "model/rounds/XLogicRoundType.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/text/validate.h"
#include "data/XLogicSyslog.h"
#include "data/constants/databaseConstants.h"
#include "model/builtInName.h"
#include "model/inside/ownership.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

using namespace databaseConstants;
using enum XEnumMatchType;

namespace {

// Makes objects in memory from a list in the record, without storing them. A missing list gives an
// empty vector, as ends without separate arrows have none.
template <class T>
std::vector<Ptr<T>> partsOf(const Json& record, const char* list) {
    std::vector<Ptr<T>> parts;
    if (const auto records = record.find(list); records != record.end())
        for (const Json& each : *records) parts.emplace_back(std::make_shared<T>())->fill(each);
    return parts;
}

// Throws if the record refers to a face or a distance that is not on this device.
template <class Part>
void demandTarget(const Part& part) {
    // The fetched objects are dropped; the calls are there to throw. Both ids are optional, since
    // a set with individual ends may leave them to the ends.
    if (part.faceUUID) XLogicFace::fetchFace(*part.faceUUID);
    if (part.distanceUUID) XLogicDistance::fetchDistance(*part.distanceUUID);
}

Ptr<XLogicRoundEnd> fauxEnd(const Json& record) {
    const auto end = std::make_shared<XLogicRoundEnd>();
    end->fill(record);
    demandTarget(*end);
    if (end->animalUUID) XLogicAnimal::fetchAnimal(*end->animalUUID);
    end->roundArrows = partsOf<XLogicRoundArrow>(record, "roundArrows");
    // Unlike the distance of an end, that of an arrow group is not optional, so each one is
    // demanded.
    for (const auto& arrow : end->roundArrows) XLogicDistance::fetchDistance(arrow->distanceUUID);
    return end;
}

Ptr<XLogicRoundSet> fauxSet(const Json& record) {
    // Has to be a shared pointer before the ends are added, because assertNewRoundEnd links them
    // to it.
    const auto set = std::make_shared<XLogicRoundSet>();
    set->fill(record);
    demandTarget(*set);
    // Without the list the default is a null Json, over which the loop runs zero times.
    for (const Json& end : record.value("roundEnds", Json())) set->assertNewRoundEnd(fauxEnd(end));
    return set;
}

}  // namespace

Ptr<XLogicRoundType> XLogicRoundType::fetchRoundType(const Uuid& id) {
    if (auto type = fetchRoundTypeIfExists(id)) return type;
    throw Error("Unable to locate the roundType with uuid: " + std::string(id.text()));
}

Ptr<XLogicRoundType> XLogicRoundType::fetchRoundTypeIfExists(const std::optional<Uuid>& id) {
    return fetch<XLogicRoundType>(id);
}

// Searches the stored name, which can differ from the translated one that getDisplayString shows.
Ptr<XLogicRoundType> XLogicRoundType::findRoundTypeGivenName(std::string_view name) {
    return fetch<XLogicRoundType>(
        db().first<Uuid>("SELECT uuid FROM roundType WHERE name=:name", {{"name", name}}));
}

std::vector<Ptr<XLogicRoundType>> XLogicRoundType::fetchRoundTypesGivenCategories(
    const std::vector<Uuid>& categories) {
    // Passing the ids as one JSON array lets a single parameter carry any number of them. No
    // categories make an empty array and so no types.
    Json list = Json::array();
    for (const Uuid& category : categories) list.push_back(category.text());
    // The most used types come first; a missing count ranks as 0, then the name decides.
    auto types = load<XLogicRoundType>(
        "roundCategoryUUID IN (SELECT value FROM json_each(:list)) ORDER BY ifnull(useCount, 0) DESC, name, "
        "rowid",
        {{"list", list}}, Sharing::Shared);
    std::erase_if(types, [](const auto& type) {  // their group of faces cannot be read
        // faceGroup() is also nullptr for the dummy group, so that id is tested first; otherwise
        // types that are not tied to a group of faces would vanish from the list.
        return type->faceGroupUUID != faceGroupGenericDummyUUID && !type->faceGroup();
    });
    return types;
}

// The try covers the whole body, so a single unknown distance deep inside one end refuses the
// entire type, and the caller never gets a half-filled one.
Ptr<XLogicRoundType> XLogicRoundType::populateFauxItem(const Json& record) try {
    const auto type = std::make_shared<XLogicRoundType>();
    type->fill(record);
    if (type->isWAMatchPlay() && type->matchTypeEnum == VOID)  // the service may leave it out
        type->matchTypeEnum = fetchRoundType(type->uuid)->matchTypeEnum;
    // This call and the next serve as checks; their results are not used.
    XLogicRoundCategory::fetchRoundCategory(type->roundCategoryUUID);
    XLogicFaceGroup::fetchFaceGroup(type->faceGroupUUID);
    for (const Json& set : record.value("roundSets", Json())) type->assertNewRoundSet(fauxSet(set));
    return type;
} catch (const Error& misfit) {
    XLogicSyslog::warning(std::string("A round type from the service is refused: ") + misfit.what());
    return nullptr;
}

void XLogicRoundType::columns(Columns& column) {
    column("name", name);
    column("description", description);
    column("useCount", useCount);
    column("roundCategoryUUID", roundCategoryUUID, Once);
    column("faceGroupUUID", faceGroupUUID, Once);
    column("langKey", langKey, Never);
    column("defaultScoringStyleUUID", defaultScoringStyleUUID, Never);
    column("matchType", matchTypeEnum, Never);
}

void XLogicRoundType::loaded() {
    // The sets come in the order of shooting, and each one loads its own ends. For equal places
    // the order of storing decides.
    roundSets = load<XLogicRoundSet>("roundTypeUUID=:type ORDER BY setInRound, rowid", {{"type", uuid}});
}

std::string XLogicRoundType::getDisplayString() const {
    return langKey ? builtInName(*langKey + "_name", name) : name;
}

std::string XLogicRoundType::getDescriptionString() const {
    // A translated description wins over the stored one. The stored text "deprecated" is treated
    // like an empty one and never shown.
    if (langKey && hasText(*langKey + "_desc")) return tr(*langKey + "_desc");
    return description.empty() || description == "deprecated" ? tr("xlRoundType_noDescription") : description;
}

Ptr<XLogicFaceGroup> XLogicRoundType::faceGroup() const {
    // So nullptr can mean that the type has no particular group or that its group is not on this
    // device; only faceGroupUUID tells which.
    if (faceGroupUUID == faceGroupGenericDummyUUID) return nullptr;
    return XLogicFaceGroup::fetchFaceGroupIfExists(faceGroupUUID);
}

Ptr<XLogicScoringStyle> XLogicRoundType::defaultScoringStyle() const {
    return XLogicScoringStyle::fetchScoringStyleIfExists(defaultScoringStyleUUID);
}

// With at most 10 points per arrow, two sets of 30 arrows give 300 + 300 = 600. An open set adds
// its large assumed number of arrows, so the sum is then no realistic limit.
int XLogicRoundType::getMaxRoundScore(const XLogicScoringStyle& style) const {
    int score = 0;
    for (const auto& set : roundSets) score += set->getMaxSetScore(style);
    return score;
}

bool XLogicRoundType::isPracticeSession() const {
    // An empty langKey compares unequal to the text, so a type without a key is no practice
    // session.
    return langKey == "db_roundType_practiceSession";
}

bool XLogicRoundType::usesAnimalQuiver() const {
    // NFAA animal rounds qualify with any faces, the 3D and NFAS field rounds only with the group
    // of faces named here.
    return isNfaaAnimalRound() || (is3DRound() && faceGroupUUID == faceGroupNFAS3D_UUID) ||
           (isNFASFieldRound() && faceGroupUUID == faceGroupNFASField_UUID);
}

bool XLogicRoundType::isWARecurveMatch() const {
    return matchTypeEnum == WA_RECURVE_ELIMINATION || matchTypeEnum == WA_TEAM_RECURVE_ELIMINATION;
}

bool XLogicRoundType::isWACompoundMatch() const {
    return matchTypeEnum == WA_COMPOUND_ELIMINATION || matchTypeEnum == WA_TEAM_COMPOUND_ELIMINATION;
}

// The end that follows the regular ones: 6 in individual matches, 5 in the other kinds, so
// WA_RECURVE_ELIMINATION gives 6 and WA_TEAM_RECURVE_ELIMINATION 5. A type with VOID has no such
// end, hence the exception.
int XLogicRoundType::tieBreakingEndNumber() const {
    if (matchTypeEnum == VOID) throw Error("Should not call this with the given type of round");
    return matchTypeEnum == WA_RECURVE_ELIMINATION || matchTypeEnum == WA_COMPOUND_ELIMINATION ? 6 : 5;
}

// Meant for a type whose sets are not stored yet, since a set refuses to be saved twice. Type and
// sets share a transaction, so that no type is left with only some of its sets.
void XLogicRoundType::saveAsNewRoundType() {
    Transaction transaction;
    save();
    for (int place = 0; const auto& set : roundSets) {
        set->roundTypeUUID = uuid;
        // Places follow the order in the vector and start at 1, because the increment comes before
        // the value is used. loaded() sorts by them.
        set->setInRound = ++place;
        set->save();
    }
    transaction.commit();
}

void XLogicRoundType::save() {
    // Checked before the texts are trimmed, so a refused type keeps its fields as they were.
    demandOwn(*this);
    name = validate::trimName(name);
    description = validate::doTrim(description, validate::maxLengthRoundTypeDescription);
    XLogicSyncable::save();
}

void XLogicRoundType::incrementUseCount() {
    // The generic type is not counted, so its useCount does not move it up in the sorted list.
    if (uuid == genericRoundTypeUUID) return;
    ++useCount;
    // Calls the base class directly, because save() of this class would throw for types that are
    // not the user's own.
    XLogicSyncable::save();  // also for built-in ones: the count is not sent
}

bool XLogicRoundType::deleteUnlessUsed() {
    if (!isOwnElseTell(*this)) return false;
    // One row from either table is enough, whether a round that was shot or a favorite, since both
    // would be left pointing to a type that is gone.
    if (db().first<int>("SELECT 1 FROM round WHERE roundTypeUUID=:type "
                        "UNION ALL SELECT 1 FROM favorite WHERE roundTypeUUID=:type",
                        {{"type", uuid}})) {
        notices().infoMessage(tr("xlRoundType_cannotDelete"));
        return false;
    }
    erase();
    return true;
}

// Does not look for rounds or favorites that use the type; deleteUnlessUsed does that first.
// Built-in types are left alone without a message.
void XLogicRoundType::erase() {
    if (isReadOnly) return;
    Transaction transaction;
    // Journal entries about the type go with it, in the same transaction as its sets.
    XLogicLogEntry::deleteEntriesForObject(uuid);
    for (const auto& set : roundSets) set->erase();
    XLogicSyncable::erase();
    transaction.commit();
}

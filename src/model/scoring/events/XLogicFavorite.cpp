/*
 * Stores rounds that an archer wants to repeat, and creates events and rounds from them. A round,
 * or a round type with options, is turned into a JSON document by the `documentOf` functions, and
 * `store` writes it as text. `loaded` is where that text is read back into fields, both for rows
 * from the database and for a favorite just made. It also notes in `fault_` why a favorite can't
 * be used, by which `fetchArchersFavorites` leaves it out.
 */
#include "model/scoring/events/XLogicFavorite.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/appConstants.h"
#include "base/text/validate.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/roundOptionsFor.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

// The stored JSON has the members `categoryType`, `locationUUID`, `eventType`, `scoringStyleUUID`,
// `useInsideOut`, `faceGroupUUID`, `matchOpponentType` and `setOptions`: an object for each round set by its
// identifier, or for a practice session the object of its only set.

namespace {

void put(Json& object, const char* name, const std::optional<Uuid>& value) {
    // A missing value leaves out the member altogether, so that reading it back gives no value
    // again.
    if (value) object[name] = value->text();
}

void put(Json& object, const char* name, const std::optional<int>& value) {
    if (value) object[name] = *value;
}

// What is set for the end-set outranks the round: with `useTimer` true for the round and
// `timerEnabled` false for the set, the timer is off. Face, shots and ends have no such fallback
// and are left out if not set.
Json documentOf(const SetOptions& set, const RoundOptions& round) {
    Json document{{"numberedArrows", set.numberedArrows.value_or(round.numberedArrows)},
                  {"entryType", stored(XEnumEntryType::TARGET)},
                  {"secondsPerEnd", set.secondsPerEnd.value_or(0)},
                  {"timerEnabled", set.timerEnabled.value_or(round.useTimer)},
                  {"shotMetrics", set.shotMetrics.value_or(round.useShotMetrics)}};
    put(document, "faceUUID", set.faceUUID);
    put(document, "shotsPerEnd", set.shotsPerEnd);
    put(document, "endsInSet", set.endsInSet);
    return document;
}

// Describes a round type with the chosen options, without place, event type or entry types of real
// end-sets; the version for a round adds those.
Json documentOf(const XLogicRoundType& type, const RoundOptions& chosen, XEnumCategoryType category) {
    const RoundOptions round = roundOptionsFor(type, chosen);
    Json document{{"categoryType", stored(category)},
                  {"useInsideOut", round.useInsideOut},
                  {"faceGroupUUID", faceGroupFor(type, round)->uuid.text()},
                  {"setOptions", Json::object()}};
    put(document, "scoringStyleUUID", round.scoringStyleUUID);
    if (round.matchOpponentType) document["matchOpponentType"] = stored(*round.matchOpponentType);
    Json& sets = document["setOptions"];
    if (type.isPracticeSession()) {
        // A practice session has one set and no round set to name it, so its options take the
        // place of the object that otherwise holds one for each round set.
        sets = documentOf({.faceUUID = round.faceUUID, .secondsPerEnd = round.secondsPerEnd}, round);
        put(sets, "distanceUUID", round.distanceUUID);
    }
    for (const auto& [roundSet, set] : round.endSetOptions)
        sets[std::string(roundSet.text())] = documentOf(set, round);
    return document;
}

Json documentOf(const XLogicRound& round) {
    const auto event = round.event();
    Json document = documentOf(*round.roundType, round.extractOptionList(), event->categoryTypeEnum);
    document["locationUUID"] = event->locationUUID.text();
    document["eventType"] = stored(event->eventTypeEnum);
    Json& sets = document["setOptions"];
    // Entry types come from the end-sets as they are now. In a practice session they all write to
    // the same member, so the last one counts; elsewhere an end-set without a round set is passed
    // over.
    for (const auto& set : round.endSets())
        if (round.roundType->isPracticeSession())
            sets["entryType"] = stored(set->entryTypeEnum);
        else if (set->roundSet)
            sets[std::string(set->roundSet->uuid.text())]["entryType"] = stored(set->entryTypeEnum);
    return document;
}

// Returns the first fault found, or an empty text if the favorite can be used. The test for an
// object comes first because the others rely on it.
std::string faultIn(const Json& document, const RoundOptions& options, const XLogicRoundType& type) {
    if (!document.is_object()) return "its options cannot be read";
    // `contains` has to come before `[]`, which on a constant document requires that the member
    // exists. A favorite that names no scoring style is accepted; only one that names an unknown
    // style is at fault.
    const bool namesStyle = document.contains("scoringStyleUUID") && !document["scoringStyleUUID"].is_null();
    if (namesStyle && !XLogicScoringStyle::fetchScoringStyleIfExists(options.scoringStyleUUID))
        return "its scoring style is unknown";
    if (!type.isPracticeSession() && type.roundSets.empty()) return "its round type has no end-sets";
    if (type.isPracticeSession() && !hasPracticeTarget(options)) return "its face or its distance is unknown";
    return {};
}

}  // namespace

std::vector<Ptr<XLogicFavorite>> XLogicFavorite::fetchArchersFavorites(const Uuid& archer) {
    // Favorites whose round type isn't on this device are already left out by the query, and
    // without a log entry. The others are examined one by one below.
    auto favorites = load<XLogicFavorite>(
        "archerUUID=:archer AND roundTypeUUID IN (SELECT uuid FROM roundType) ORDER BY rowid",
        {{"archer", archer}}, Sharing::Shared);
    std::erase_if(favorites, [](const auto& favorite) {
        if (favorite->fault_.empty()) return false;
        // The list is fetched often, so the same complaint is logged only once.
        XLogicSyslog::warnOnce("The favorite " + std::string(favorite->uuid.text()) +
                               " is left out: " + favorite->fault_);
        return true;
    });
    return favorites;
}

// Makes a favorite of a round, after a question if the archer already has one of the same round
// type. Only usable favorites count towards the limit, since those with a fault aren't in the
// list.
void XLogicFavorite::createFavorite(Scope& asker, const XLogicRound& model, const Uuid& archer) {
    constexpr int most = appConstants::maxFavoriteRounds;
    const auto favorites = fetchArchersFavorites(archer);
    if (favorites.size() >= most) return warningAlert(tr("sceneListRoundsMaxFavorites", most));

    // May run long after this call, when the question is answered. It therefore keeps the
    // identifier and not `model`, fetches the round again, and does nothing if that is gone. The
    // options stored are those the round has at that moment.
    const auto create = [archer, uuid = model.uuid] {
        const auto round = XLogicRound::fetchRoundIfExists(uuid);
        if (!round) return;
        store(archer, round->roundTypeUUID, documentOf(*round));
        notices().transientWarning(tr("xlFavorite_favoriteCreated"), 1500);
    };
    if (std::ranges::count(favorites, model.roundTypeUUID, &XLogicFavorite::roundTypeUUID) > 0)
        suggest(asker, tr("xlFavorite_alreadyFavoriteBasedOnRoundType"), create);
    else
        create();
}

// Returns a favorite with the same round type and options if the archer has one, and otherwise
// stores a new one.
Ptr<XLogicFavorite> XLogicFavorite::createFavoriteFromRoundType(const XLogicRoundType& type,
                                                                const RoundOptions& options,
                                                                const Uuid& archer,
                                                                XEnumCategoryType category) {
    const Json document = documentOf(type, options, category);
    // The options are compared after a trip through JSON, as those of the stored favorites are.
    // The options as given may lack values that `documentOf` fills in, and would then differ from
    // an equal favorite.
    const RoundOptions wanted = RoundOptions::fromJson(document);
    for (const auto& favorite : fetchArchersFavorites(archer))
        if (favorite->roundTypeUUID == type.uuid && favorite->roundOptions == wanted) return favorite;
    return store(archer, type.uuid, document);
}

Ptr<XLogicFavorite> XLogicFavorite::store(const Uuid& archer, const Uuid& roundType, const Json& options) {
    const auto favorite = create<XLogicFavorite>();
    favorite->archerUUID = archer;
    favorite->roundTypeUUID = roundType;
    favorite->options_ = options.dump();
    // A new object isn't read from the database, so this has to be called by hand, after
    // `options_` is set. Without it, the returned favorite would lack its options, place and fault
    // until it is next loaded.
    favorite->loaded();
    favorite->save();
    return favorite;
}

void XLogicFavorite::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("roundTypeUUID", roundTypeUUID, Once);
    column("name", name);
    column("options", options_, Once);
}

void XLogicFavorite::loaded() {
    const Json document = SqlValue(options_).as<Json>();
    roundOptions = RoundOptions::fromJson(document);
    // A category or event type that is missing or unknown leaves the field at its default.
    categoryType = roundOptions.categoryType.value_or(categoryType);
    eventType =
        findEnum<XEnumEventType>(member<std::string>(document, "eventType").value_or("")).value_or(eventType);
    locationUUID = uuidIn(document, "locationUUID");
    const auto type = roundType();
    // A fault is noted and not thrown, so one unreadable favorite doesn't keep the others from
    // being listed.
    fault_ = type ? faultIn(document, roundOptions, *type) : "its round type cannot be read";
}

void XLogicFavorite::save() {
    // Having no name is allowed, and then the round type provides the text to display.
    if (name) name = validate::trimName(*name);
    XLogicSyncable::save();
}

Ptr<XLogicEvent> XLogicFavorite::createEvent(const Uuid& archer) const {
    // If the favorite has no place, the event gets the last one chosen. The archer is dropped in
    // the coach's edition, as for any event made this way.
    return XLogicEvent::createEvent({.categoryTypeEnum = categoryType,
                                     .archerUUID = archer,
                                     .eventType = eventType,
                                     .locationUUID = locationUUID});
}

Ptr<XLogicRound> XLogicFavorite::createRound(XLogicEvent& event) const {
    return utilsEvent::populateRoundTypeSets(event, roundType(), roundOptions);
}

std::string XLogicFavorite::getDisplayString() const {
    // An empty name counts as none. If the round type can't be found either, the text is empty.
    if (name && !name->empty()) return *name;
    const auto type = roundType();
    return type ? type->getDisplayString() : "";
}

Ptr<XLogicRoundType> XLogicFavorite::roundType() const {
    return XLogicRoundType::fetchRoundTypeIfExists(roundTypeUUID);
}

Ptr<XLogicLocation> XLogicFavorite::location() const {
    return fetch<XLogicLocation>(locationUUID);
}

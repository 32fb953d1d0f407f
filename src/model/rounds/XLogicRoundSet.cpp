/*
 * Manages a part of a round type, either a number of equal ends or a list of individual ones, and
 * works out its title, arrows and highest score. Loading a set also loads its ends and their
 * arrows and links each end back to the set. Saving and erasing take the ends along in one
 * transaction. A set must be owned by a shared pointer before it gets ends, since that link is
 * made from it.
 */
#include "model/rounds/XLogicRoundSet.h"

#include "base/text/shownNumber.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

// Stands for the number of arrows where there is no limit. With at most 10 points per arrow, such
// a set has a highest score of 10000.
constexpr int arrowsOfAnOpenSet = 1000;

}  // namespace

// Goes by way of the round type, so that the result is the very object in that type's roundSets.
// If the type cannot be fetched, the set is loaded on its own.
Ptr<XLogicRoundSet> XLogicRoundSet::fetchRoundSetIfExists(const std::optional<Uuid>& id) {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(
        db().first<Uuid>("SELECT roundTypeUUID FROM roundSet WHERE uuid=:uuid", {{"uuid", id}}));
    const auto sets = type ? type->roundSets : load<XLogicRoundSet>("uuid=:uuid", {{"uuid", id}});
    const auto set = std::ranges::find(sets, id, &XLogicRoundSet::uuid);
    return set == sets.end() ? nullptr : *set;
}

void XLogicRoundSet::columns(Columns& column) {
    column("roundTypeUUID", roundTypeUUID, Once);
    column("setInRound", setInRound, Once);
    column("name", name, Once);
    column("langKey", langKey, Once);
    column("faceUUID", faceUUID, Once);
    column("distanceUUID", distanceUUID, Once);
    column("shotsPerEnd", shotsPerEnd, Once);
    column("secondsPerEnd", secondsPerEnd, Once);
    column("endsInSet", endsInSet, Once);
}

void XLogicRoundSet::loaded() {
    for (auto& end : load<XLogicRoundEnd>("roundSetUUID=:set ORDER BY rowid", {{"set", uuid}}))
        assertNewRoundEnd(std::move(end));
    if (roundEnds.empty()) return;
    // One query gets the arrows of all the ends, which are then handed out by roundEndUUID. Within
    // an end they keep the order of storing.
    for (auto& arrow : load<XLogicRoundArrow>(
             "roundEndUUID IN (SELECT uuid FROM roundEnd WHERE roundSetUUID=:set) ORDER BY rowid",
             {{"set", uuid}})) {
        const auto end = std::ranges::find(roundEnds, arrow->roundEndUUID, &XLogicRoundEnd::uuid);
        if (end != roundEnds.end()) (*end)->roundArrows.push_back(std::move(arrow));
    }
}

std::string XLogicRoundSet::getDisplayString(std::optional<int> withShotsPerEnd,
                                             const Ptr<XLogicFace>& withFace) const {
    // A key without a text counts as no title, so the name or a general text is shown instead of a
    // bare key.
    const bool hasTitle = langKey && hasText(*langKey);
    // A set with individual ends has no single distance or face to show, so both arguments are
    // ignored here.
    if (!roundEnds.empty()) {
        const std::string arrows = shownCount(fetchTotalArrows(), tr("arrow"), tr("arrows"));
        return hasTitle ? tr(*langKey) : name ? tr("labelAndValue", name, arrows) : arrows;
    }
    if (!hasTitle) return name ? *name : tr("xlRoundSet_nameUnknown");
    return tr(*langKey, withShotsPerEnd ? std::to_string(*withShotsPerEnd) : getShotsPerEndString(),
              displayStringOf(distance()), displayStringOf(withFace ? withFace : face()));
}

// Individual ends with 3, 3 and 3 arrows give "3"; with 3, 3 and 2 the text is the word for
// variable.
std::string XLogicRoundSet::getShotsPerEndString() const {
    if (roundEnds.empty()) return std::to_string(shotsPerEnd.value_or(0));
    const int first = roundEnds.front()->fetchTotalArrows();
    for (const auto& end : roundEnds)
        if (end->fetchTotalArrows() != first) return tr("variable");
    return std::to_string(first);
}

int XLogicRoundSet::fetchTotalArrows() const {
    // The product takes precedence even if there are roundEnds, because the archer then chooses
    // among them: 3 arrows in each of 10 ends make 30, however many stations are on offer. An open
    // set gives 0 here.
    if (shotsPerEnd && endsInSet) return *shotsPerEnd * *endsInSet;
    int arrows = 0;
    for (const auto& end : roundEnds) arrows += end->fetchTotalArrows();
    return arrows;
}

int XLogicRoundSet::getMaxSetScore(const XLogicScoringStyle& style) const {
    // An empty endsInSet is not equal to 0, so a set that only lists its ends uses their sum, not
    // the open limit.
    return style.fetchMaxPerArrow() * (endsInSet == 0 ? arrowsOfAnOpenSet : fetchTotalArrows());
}

Ptr<XLogicFace> XLogicRoundSet::face() const {
    return XLogicFace::fetchFaceIfExists(faceUUID);
}

Ptr<XLogicDistance> XLogicRoundSet::distance() const {
    return XLogicDistance::fetchDistanceIfExists(distanceUUID);
}

// The link back is weak, since the set owns its ends and a strong one would keep both alive
// forever. shared_from_this throws if no shared pointer owns the set yet.
void XLogicRoundSet::assertNewRoundEnd(Ptr<XLogicRoundEnd> end) {
    end->roundSet = std::static_pointer_cast<const XLogicRoundSet>(shared_from_this());
    roundEnds.push_back(std::move(end));
}

void XLogicRoundSet::save() {
    // Built-in sets are passed over silently, while saving an own set a second time throws.
    if (isReadOnly) return;
    if (!isNew()) throw Error("Updating roundSet is not supported");
    Transaction transaction;
    XLogicSyncable::save();
    for (const auto& end : roundEnds) {
        // The weak pointer is not stored; this id is what loaded() later finds the ends by.
        end->roundSetUUID = uuid;
        end->save();
    }
    transaction.commit();
}

void XLogicRoundSet::erase() {
    Transaction transaction;
    // Each end erases its own arrows in turn.
    for (const auto& end : roundEnds) end->erase();
    XLogicSyncable::erase();
    transaction.commit();
}

// The members of `XLogicEnd` that create, find and count its shots.

#include <nlohmann/json.hpp>

#include "base/appConstants.h"
#include "base/namedUuid.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/TeamEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicScoringStyle.h"

using namespace model;

namespace {

// The slot matters only in a team end; otherwise the event's shooter owns every slot. That second
// path needs an event, which is why `quiver` returns early for a round without one.
Uuid archerOf(const XLogicEnd& end, int slot) {
    if (const TeamEnd team = TeamEnd::of(end)) return team.archerAt(slot);
    return end.set()->round()->event()->shooter();
}

// Without a scoring style the maximum per arrow is 0 and no X can be scored, so `fetchMaxEndScore`
// gives 0 as well.
EndRule ruleOf(const XLogicEnd& end) {
    const auto style = end.set()->round()->scoringStyle;
    return {end.getShotsPerEnd(), style ? style->fetchMaxPerArrow() : 0, style && style->fetchCanScoreX()};
}

// Tests for presence, not for points: an arrow that scored 0 has been shot.
bool isScored(const XLogicShot& shot) {
    return shot.score.has_value();
}

}  // namespace

// Can be called before every arrow, because `manifestShots` adds only what is lacking. A locked
// end returns quietly here, so a caller that must report the lock checks it first, as `shoot`
// does.
void XLogicEnd::beginScoring() {
    if (isLocked()) return;
    Transaction transaction;
    set()->numberAsNextStation(*this);
    // Completing a practice end deleted its arrows without a score; creating shots here would
    // bring them back.
    if (!isComplete || !set()->round()->roundType->isPracticeSession()) manifestShots();
    transaction.commit();
}

// Creates missing shots, and never deletes any: after a change of the quiver an end may have too many.
void XLogicEnd::manifestShots() {
    // Slots run on across the stakes: with stakes of 2 and 1 shots, slots 1 and 2 belong to the
    // first and slot 3 to the second. Any existing shot means that the stakes have been laid out,
    // so nothing is added then.
    if (roundEnd && !roundEnd->roundArrows.empty()) {
        if (partCount() > 0) return;
        for (int slot = 0; const auto& stake : roundEnd->roundArrows)
            for (int i = 0; i < stake->shotCount; ++i) addShot(++slot, stake->uuid);
        return;
    }
    const int perEnd = getShotsPerEnd();
    const int members = int(TeamEnd::of(*this).archers.size());  // each gets a shot, even if only one counts
    // An end of 1 shot for a team of 3 gets 3 shots. An open-ended one gets as many as the quiver
    // holds, and the cap applies in both cases.
    const int wanted =
        std::min(std::max(perEnd > 0 ? perEnd : arrowsInQuiver(), members), appConstants::maxArrowsPerQuiver);
    // The number of shots ends the loop, not the slot, so gaps are filled first: with slots 1 and
    // 3 present and 4 wanted, it adds 2 and then 4. It relies on `addShot` raising `partCount`.
    for (int slot = 1; partCount() < wanted; ++slot)
        if (std::ranges::count(each<XLogicShot>(), slot, &XLogicShot::shotInEnd) == 0) addShot(slot);
    // A shot that fills a gap belongs before later slots. `shoot` takes the first part without a
    // score, so this order decides which arrow is next.
    sortParts<XLogicShot>([](auto& shot) { return shot.shotInEnd; });
}

// Shots get the same identifiers on every device, so that an end that two devices shoot does not get twice as
// many. Not if shots of the end may be deleted again: the service could take them for deleted ones.
void XLogicEnd::addShot(int slot, const std::optional<Uuid>& roundArrowUUID) {
    const auto shot = std::make_shared<XLogicShot>();
    // `setIsComplete` deletes unshot arrows of practice ends, and `setRoundEnd` deletes all shots
    // when a target is chosen. Shots that face either fate do not get the shared identifier.
    const bool isLasting =
        !set()->round()->roundType->isPracticeSession() && choiceBefore() != EndChoice::Target;
    // Derived from the end and the slot alone, so slot 2 of one end gives the same result wherever
    // it is computed. It is not used if a row already has it.
    const Uuid same = utilsUUID::named({uuid}, slot);
    if (isLasting && db().row("shot", same).is_null()) shot->uuid = same;
    shot->endUUID = uuid;
    shot->archerUUID = archerOf(*this, slot);
    shot->shotInEnd = slot;
    shot->roundArrowUUID = roundArrowUUID;
    insertPart(shot);
}

// Checks the lock itself, since `beginScoring` would only return. The next arrow is the lowest
// slot without a score, whatever the order in which the others were entered.
Ptr<XLogicShot> XLogicEnd::shoot(std::string_view label) {
    demandUnlocked();
    beginScoring();
    const auto shot = firstPart<XLogicShot>(std::not_fn(isScored));
    if (!shot) throw Error("All arrows have been shot in the end " + std::string(uuid.text()));
    shot->enter(label);
    return shot;
}

// With numbered arrows the argument means an arrow, not a slot. The shot that already has that
// arrow is preferred; otherwise the first one with neither score nor metrics is offered.
Ptr<XLogicShot> XLogicEnd::getUnshotShot(int slotNumber) {
    beginScoring();
    if (!set()->numberedArrows)
        return firstPart<XLogicShot>([slotNumber](auto& shot) { return shot.shotInEnd == slotNumber; });
    if (auto shot = shotOfArrow(slotNumber)) return shot;
    return firstPart<XLogicShot>([](auto& shot) { return !shot.score && !shot.hasMetrics(); });
}

// Shots that have no arrow assigned are passed over.
Ptr<XLogicShot> XLogicEnd::shotOfArrow(int number) const {
    return firstPart<XLogicShot>(
        [number](auto& shot) { return shot.arrow() && shot.arrow()->number == number; });
}

// Setting the value it already has returns before the lock is checked, so that does not throw on a
// locked end.
void XLogicEnd::setIsComplete(bool value) {
    if (isComplete == value) return;
    demandUnlocked();
    Transaction transaction;
    if (set()->round()->roundType->isPracticeSession()) {
        for (XLogicShot& shot : each<XLogicShot>())
            if (value && !shot.score) shot.erase();
        // Calls `manifestShots` directly because `isComplete` is still true here, and
        // `beginScoring` would skip a completed practice end. With 6 shots per end and 4 scored,
        // completing leaves 4 and reopening adds 2.
        if (!value) manifestShots();
    }
    isComplete = value;
    save();
    transaction.commit();
}

// The shots belong to the stakes of the old target, so they are deleted, and created again for the new one.
void XLogicEnd::setRoundEnd(Ptr<XLogicRoundEnd> target) {
    if (roundEnd == target) return;
    demandUnlocked();
    if (shotsTakenCount() > 0)
        throw Error("The end " + std::string(uuid.text()) + " is shot and keeps its target");
    Transaction transaction;
    // All must go, because `manifestShots` lays out stakes only in an end without shots. The new
    // ones appear at the next `beginScoring`, not here.
    for (XLogicShot& shot : each<XLogicShot>()) shot.erase();
    roundEnd = std::move(target);
    roundEndUUID_.reset();
    save();
    transaction.commit();
}

// Closes gaps and resolves duplicates: sequences 2, 5, 5 become 1, 2, 3, with equal ones kept in
// slot order. Shots without a sequence are left out, and only changed numbers are set.
void XLogicEnd::reorderSequenceMetrics() {
    auto measured = shots();
    std::erase_if(measured, [](auto& shot) { return !shot->getShotSequence(); });
    std::ranges::stable_sort(measured, {}, &XLogicShot::getShotSequence);
    for (int place = 0; const auto& shot : measured)
        if (shot->getShotSequence() != ++place) shot->setShotSequence(place);
}

std::vector<Ptr<XLogicShot>> XLogicEnd::shots() const {
    return parts<XLogicShot>();
}

// `ByScore`: nearest to the centre first; arrows that are not shot come last.
std::vector<Ptr<XLogicShot>> XLogicEnd::sortArrows(ShotOrder order) const {
    auto sorted = shots();
    // An empty optional compares less than any number, so the flag comes first in the pair: false
    // for a shot with a distance, true for one without. Equal distances stay in slot order.
    if (order == ShotOrder::ByScore)
        std::ranges::stable_sort(sorted, {},
                                 [](auto& shot) { return std::pair(!shot->distance, shot->distance); });
    return sorted;
}

// With numbered arrows the column is the arrow's number, and `order` is ignored. An open-ended end
// ignores it too and shows only scored arrows by distance: with 6 shots and 4 scores, column 5
// gives nullptr.
Ptr<XLogicShot> XLogicEnd::getArrowForDisplayColumn(int column, ShotOrder order) const {
    if (set()->numberedArrows) return shotOfArrow(column);
    const bool isOpenEnded = getShotsPerEnd() == 0;
    auto row = sortArrows(isOpenEnded ? ShotOrder::ByScore : order);
    if (isOpenEnded) std::erase_if(row, [](auto& shot) { return !shot->score; });
    return column >= 1 && column <= std::ssize(row) ? row[column - 1] : nullptr;
}

// Arrows that are not shot keep their place with an empty score, so there is one value for each
// shot.
std::vector<ArrowValue> XLogicEnd::arrowValues() const {
    std::vector<ArrowValue> values;
    values.reserve(partCount());
    for (const XLogicShot& shot : each<XLogicShot>())
        values.push_back({shot.score, shot.scoreString ? std::string_view(*shot.scoreString) : ""});
    return values;
}

std::vector<PlottedShot> XLogicEnd::getShotArrows() const {
    std::vector<PlottedShot> placed;
    for (const XLogicShot& shot : each<XLogicShot>())
        if (const auto plotted = shot.plotted(); plotted && shot.distance && shot.angle)
            placed.push_back(*plotted);
    return placed;
}

bool XLogicEnd::hasShotWithUUID(const Uuid& shot) const {
    return std::ranges::count(each<XLogicShot>(), shot, &XLogicShot::uuid) > 0;
}

bool XLogicEnd::canShowFace() const {
    return std::ranges::any_of(each<XLogicShot>(), &XLogicShot::canShowFace);
}

// For a team this is the quiver of the archer at slot 1. A missing archer, setup or quiver each
// leads to nullptr.
Ptr<XLogicQuiver> XLogicEnd::quiver() const {
    if (!set()->round()->event()) return nullptr;  // a read-only round
    const auto archer = XLogicUser::fetchIfExists(archerOf(*this, 1));
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    return setup ? setup->quiver() : nullptr;
}

int XLogicEnd::arrowsInQuiver() const {
    const auto own = quiver();
    return own ? own->arrowCount : XLogicQuiver().arrowCount;
}

Totals XLogicEnd::fetchScore() const {
    return endTotals(arrowValues(), ruleOf(*this));
}

// If its station is not on this device, the number of shots that the end already has.
int XLogicEnd::getShotsPerEnd() const {
    // Tests whether the set has a number, not whether it is positive: a stored 0 means open-ended
    // and must not fall through to the target.
    if (const auto ofSet = set()->shotsPerEnd) return *ofSet;
    return roundEnd ? roundEnd->fetchTotalArrows() : partCount();
}

// 3 shots of at most 10 give 30; an open-ended end gives 0, however many arrows it has.
int XLogicEnd::fetchMaxEndScore() const {
    const EndRule rule = ruleOf(*this);
    return rule.maxPerArrow * rule.shotsPerEnd;
}

int XLogicEnd::shotsTakenCount() const {
    return int(std::ranges::count_if(each<XLogicShot>(), isScored));
}

// A score without an angle was entered without a place on the face.
int XLogicEnd::shotsTakenViaScoreCard() const {
    return int(
        std::ranges::count_if(each<XLogicShot>(), [](auto& shot) { return shot.score && !shot.angle; }));
}

int XLogicEnd::shotCountWithMetrics() const {
    return int(std::ranges::count_if(each<XLogicShot>(), &XLogicShot::hasMetrics));
}

// Not a count: with scores in slots 1 and 4 it is 4, while `shotsTakenCount` is 2.
int XLogicEnd::maxshotInEndShot() const {
    int highest = 0;
    for (const XLogicShot& shot : each<XLogicShot>())
        if (shot.score) highest = std::max(highest, shot.shotInEnd);
    return highest;
}

bool XLogicEnd::haveArrowsBeenShot() const {
    // The minimum of 1 keeps an open-ended end without scores from passing as shot, since 0 >= 0
    // would hold.
    return shotsTakenCount() >= std::max(1, getShotsPerEnd());
}

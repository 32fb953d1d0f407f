/*
 * Builds the pieces of a card that describe one end-set: its face, the scoring button, the texts,
 * the icon and the cards of its ends. The functions keep no state and read the end-set on each
 * call. What they show depends on its entry type, on its round and, if the arrows per end are
 * open, on the archer's current quiver.
 */
#include "rounds/cards/endSetParts.h"

#include "display/items/faceImages.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicDistance.h"
#include "rounds/cards/XDPickerItemEnd.h"
#include "rounds/cards/cardTexts.h"

namespace endSetParts {

namespace {

bool isOnFace(const XLogicSet& set) {
    return set.entryTypeEnum == XEnumEntryType::TARGET;
}

// Holds only for the first end-set of a round without any shots, and not when it is locked.
bool waitsForFirstArrow(const XLogicSet& set) {
    return set.setInRound == 1 && set.round()->totals.shotsTaken == 0 && !set.isLocked();
}

// Each step may find nothing: no user, no current setup or no quiver all give nullptr.
Ptr<XLogicQuiver> currentQuiverOf(const Uuid& archer) {
    const auto user = XLogicUser::fetchIfExists(archer);
    const auto setup = user ? user->fetchCurrentEquipConfig() : nullptr;
    return setup ? setup->quiver() : nullptr;
}

}  // namespace

CardContent::Part facePicture(const XLogicSet& set, double edge, double alpha) {
    // The image is fetched once, and the part hands out this same node whenever it is asked.
    const ui::NodeRef face = fetchFaceImage(set, edge);
    return {set.fetchFaceDisplayString(), {edge, edge}, [face] { return face; }, alpha};
}

CardContent::Part scoreButton(const XLogicSet& set, ReleaseAction score) {
    return CardContent::button(isOnFace(set) ? "SCORE_TARGET" : "SCORE_CARD", score,
                               waitsForFirstArrow(set) ? tr("shoot") : "", set.round()->matchUUID ? 32 : 36);
}

std::string arrowsText(const XLogicSet& set, const Uuid& archer) {
    // Zero means that the end-set fixes no number. The quiver then sets the upper limit, so an
    // arrowCount of 6 gives an "up to" text for 6; without a quiver any number is shown.
    if (set.shotsPerEnd != 0)
        return tr("sceneListRoundsArrowsPerEnd", set.getShotsPerEnd(), set.getEndsInSet());
    const auto quiver = currentQuiverOf(archer);
    return quiver ? tr("sceneListRoundsUpToArrows", arrowsPerEndText(quiver->arrowCount))
                  : tr("sceneListRoundsAnyArrows");
}

std::string faceText(const XLogicSet& set) {
    const auto distance = set.getDistance();
    const std::string face = set.fetchFaceDisplayString();
    return distance ? tr("faceAtDistance", face, distance->getDisplayString()) : face;
}

CardContent::Icon entryIcon(const XLogicSet& set) {
    if (isOnFace(set)) return {"icons/targetFaceIcon.png", tr("iconsTargetFace")};
    return {"icons/scorecardIcon.png", tr("iconsScorecard")};
}

XDPickerItem::List endCards(const XLogicSet& set, double width, const RoundCardHost& host) {
    // Ends can be deleted only in a practice session, and only if the host supplies a callback for
    // it.
    const bool canDelete = host.deleteEndCallback && set.round()->roundType->isPracticeSession();
    XDPickerItem::List cards;
    for (const auto& end : set.ends()) {
        XDPickerItemEnd::Options card{.maxWidth = width};
        // The callback and the UUID are copied, so the action depends on neither the host nor the
        // end staying alive.
        if (canDelete)
            card.onDeleteCallback = [erase = host.deleteEndCallback, uuid = end->uuid] { erase(uuid); };
        cards.push_back(std::make_shared<XDPickerItemEnd>(*end, card));
    }
    return cards;
}

}  // namespace endSetParts

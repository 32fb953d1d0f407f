/*
 * Renders an end as a card with its name, score and a line that depends on the kind of round. The
 * card holds identifiers instead of the record: setEnd() looks the end up again for each
 * rendering, so a refresh shows current scores and a deleted end yields an empty card. Its buttons
 * come from the callbacks that the creator passed in.
 */
#include "rounds/cards/XDPickerItemEnd.h"

#include "base/tr.h"
#include "equipment/animals/animalTile.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "rounds/cards/cardParts.h"
#include "rounds/cards/cardTexts.h"

namespace {

std::string nameOf(const XLogicEnd& end) {
    // A 3D station with number 7 gets "#7" as its label; one without a number shows just its
    // display string, like other ends.
    const auto station = end.is3DStation() ? end.stationNumber() : std::nullopt;
    return station ? labelled(std::string("#").append(std::to_string(*station)), end.getDisplayString())
                   : end.getDisplayString();
}

std::string statusOf(const XLogicEnd& end) {  // empty: there is nothing to tell
    const auto distanceLine = [](const Ptr<XLogicDistance>& distance) {
        return distance ? labelled(tr("distance"), distance->getDisplayString()) : "";
    };
    const auto type = end.set()->round()->roundType;
    // The cases exclude one another in this order. A 3D station without a distance gets an empty
    // line and does not fall through to the match text.
    if (end.is3DStation()) return distanceLine(end.roundEnd->distance());
    // The first arrow's distance stands for the whole end here. If the end has no arrows in the
    // round's definition, the match test below decides.
    if (type->isNfaaAnimalRound() && end.roundEnd && !end.roundEnd->roundArrows.empty())
        return distanceLine(end.roundEnd->roundArrows.front()->distance());
    const bool isMatch = type->isWAMatchPlay() && matchRule(type->matchTypeEnum);
    return isMatch ? end.set()->fetchMatchSummaryEndString(end) : "";
}

}  // namespace

XDPickerItemEnd::XDPickerItemEnd(const XLogicEnd& end, Options options)
    : BrowserCard(end.uuid, BrowserLevel::End, {options.maxWidth, height}, styles::endCard),
      setUUID(end.setUUID),
      options_(std::move(options)) {}

// Goes through the end-set, so the result is also nullptr when the whole set has been deleted.
Ptr<XLogicEnd> XDPickerItemEnd::setEnd() const {
    const auto set = XLogicSet::fetchSetIfExists(setUUID);
    return set ? set->findEndWithUUID(uuid) : nullptr;
}

CardContent XDPickerItemEnd::content() {
    const auto end = setEnd();
    if (!end) return {};
    const Totals totals = end->fetchScore();
    CardContent content{.lines = {cardParts::title(nameOf(*end), 13),
                                  cardParts::score(totals, 11),
                                  {shotsLine(totals) + " :: " + averageLine(totals), 11},
                                  {statusOf(*end), 11}}};
    if (end->is3DStation()) content.side = {animalPart(scope_, end->roundEnd->animal(), 40)};

    if (end->hasPhoto()) content.icons.push_back(cardParts::picture());
    content.icons.push_back(
        cardParts::completion(end->isComplete, end->isComplete ? tr("xdPickerItem_endSetComplete")
                                                               : tr("xdPickerItem_endSetIncomplete")));
    cardParts::addLock(content, end->set()->round()->event());
    return content;
}

BrowserCard::Tray XDPickerItemEnd::tray() {
    return {.actions = {{"EDIT", options_.onEditCallback}, {"DELETE", options_.onDeleteCallback}}};
}

void XDPickerItemEnd::renderComplete() {
    const auto end = setEnd();
    // Half opacity marks an end that is not visible or no longer exists. OverlayEndList::choose()
    // refuses ends by the same isVisible() test.
    fadeIn(200, end && end->isVisible() ? 1 : .5);
}

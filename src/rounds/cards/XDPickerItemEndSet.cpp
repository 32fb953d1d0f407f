/*
 * Renders one end-set with its scores, a button to score on it, and a tray that leads to its
 * summary and analysis. The card keeps the identifier and fetches the set again for its content,
 * its children and each button press, so a set deleted meanwhile gives an empty card or a button
 * without effect. The host supplies the current archer and the action of the score button.
 */
#include "rounds/cards/XDPickerItemEndSet.h"

#include "app/Navigation.h"
#include "app/routes/analysis.h"
#include "base/Notices.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/cardParts.h"
#include "rounds/cards/cardTexts.h"
#include "rounds/cards/endSetParts.h"
#include "rounds/summaries/OverlaySummary.h"

using namespace endSetParts;

XDPickerItemEndSet::XDPickerItemEndSet(const Uuid& endSet, double width, RoundCardHost host)
    : BrowserCard(endSet, BrowserLevel::EndSet, {width, 71}, styles::endSetCard), host_(std::move(host)) {
    // Without this, CardTree would treat a second tap as the choice of a leaf instead of opening
    // the ends.
    canHaveChildren = true;
}

std::string XDPickerItemEndSet::preTitle() const {
    const auto set = XLogicSet::fetchSetIfExists(uuid);
    return set ? set->getDisplayString() : "";
}

CardContent XDPickerItemEndSet::content() {
    const auto set = XLogicSet::fetchSetIfExists(uuid);
    if (!set) return {};
    const Totals totals = set->fetchScore();
    CardContent content{
        .heading = {cardParts::title(set->getDisplayString(), 13)},
        .side = {scoreButton(*set, [this] { host_.onDispatchToEndSetCallback(*this, uuid); })},
        .lines = {cardParts::score(totals, 11),
                  {arrowsText(*set, host_.currentArcherUUID), 11},
                  {set->secondsPerEndDisplayString(), 11},
                  {faceText(*set), 11}},
        .figures = {averageLine(totals), shotsLine(totals)},
        .watermarks = {facePicture(*set, 60, .12)}};
    content.heading.front().lead = labelled(tr("endset"), "");

    // The first test keeps a set with 0 of 0 arrows from counting as complete. 30 of 30 is
    // complete, 29 of 30 is not.
    const bool isComplete = totals.shotsTaken > 0 && totals.shotsTaken == totals.maxShots;
    if (set->hasPicts()) content.icons.push_back(cardParts::picture());
    content.icons.push_back(entryIcon(*set));
    content.icons.push_back(cardParts::completion(
        isComplete, isComplete ? tr("xdPickerItem_endSetComplete") : tr("xdPickerItem_endSetIncomplete")));
    cardParts::addLock(content, set->round()->event());
    return content;
}

BrowserCard::Tray XDPickerItemEndSet::tray() {
    const auto showSummary = [this] {
        if (const auto set = XLogicSet::fetchSetIfExists(uuid))
            nav().overlay(nav().showing(),
                          route::OverlaySummary{.archer = host_.currentArcherUUID, .of = set});
    };
    const auto showAnalysis = [this] {
        notices().playSound("forwardButton");
        // The analysis is about the shooter of the event, while the summary above is for the
        // archer who is using the browser. These can differ.
        if (const auto set = XLogicSet::fetchSetIfExists(uuid))
            nav().go(route::SceneAnalysis{.archer = set->round()->event()->shooter(), .endSet = set});
    };
    return {.actions = {{"SUMMARY", showSummary}, {"ANALYSIS", showAnalysis}}};
}

XDPickerItem::List XDPickerItemEndSet::childCards() const {
    const auto set = XLogicSet::fetchSetIfExists(uuid);
    // The children are 35 narrower than this card: in a card of 300, an end gets 265.
    return set ? endCards(*set, maxWidth() - 35, host_) : List{};
}

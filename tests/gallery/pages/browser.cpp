/*
 * Pictures the event browser, first empty, then filled with events of several kinds and opened at
 * different levels. The samples are written in one transaction, which has to be committed before
 * the browser is shown again. Most views are reached by storing a selection in BrowserState and
 * going to the scene anew, the others by tapping.
 */
#include "app/routes/events.h"
#include "data/constants/roundConstants.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "rounds/cards/BrowserState.h"
#include "support/shooting.h"

using namespace shooting;

namespace {

Ptr<XLogicEvent> event(const std::string& name, int daysAgo,
                       XEnumCategoryType category = XEnumCategoryType::TARGET) {
    const auto made = newEvent(category);
    made->name = name;
    // Dates count in seconds: an event of 3 days ago is moved back by 259200.
    made->date -= daysAgo * 86400;
    made->save();
    return made;
}

void showBrowser(Sheet& sheet, const std::string& step) {
    // Asks for a refresh because events and selection were changed without the browser taking
    // part.
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.refresh = true}});
    sheet.advance(3000);
    sheet.snap(step);
}

void browse(Sheet& sheet) {
    const auto tap = [&sheet](const std::string& what, const std::string& step = {}) {
        sheet.tap(what);
        sheet.advance(1000);
        if (!step.empty()) sheet.snap(step);
    };
    sheet.addQuickTabs();
    showBrowser(sheet, "empty");
    tap("#NEW_EVENT", "new");
    // Leaves what the tap on the new event button opened before the samples are made.
    sheet.key("back");

    Transaction transaction;
    const auto league = event("Club indoor league", 0);
    league->eventTypeEnum = XEnumEventType::COMPETITION;
    league->save();
    const auto indoor = newRound("FITA 18 Meter", {}, league);
    const auto combined = newRound("FITA Combined", {.numberedArrows = true}, league);
    // Of the 20 ends, 7 (0, 3, ... 18) get "10 10 9" and the other 13 get "X 9 8", so the rows
    // differ.
    for (int end = 0; end < 20; ++end) shoot(*indoor, end % 3 ? "X 9 8" : "10 10 9");
    shoot(*combined, "9 9 8  X 9 7");
    shoot(*newPractice({}, event("Tuesday practice", 3)), "X 9 9 8 7 7");
    const auto forest =
        newRound("NFAA/IFAA Field/Field 280", {}, event("Forest field shoot", 5, XEnumCategoryType::FIELD));
    const auto match = utilsEvent::buildNewRound(
        *forest->event(),
        XLogicRoundType::fetchRoundType(databaseConstants::roundTypeUUID_WA18EliminationRound),
        {.matchOpponentType = XEnumMatchOpponentType::MANUAL});
    // The archer's 28 beats the opponent's 27 by one point.
    shootMatchEnd(*match, "10 9 9", {.opponentScore = 27});
    transaction.commit();

    // Selected from the outer level to the inner one. The object isn't handed to showBrowser();
    // the scene finds the selection by itself.
    BrowserState state(db().currentUserUUID);
    state.select(BrowserLevel::Top, {league->uuid, true});
    state.select(BrowserLevel::Round, {indoor->uuid});
    showBrowser(sheet, "rounds");
    tap("#TRAY", "tray");
    // Closes the tray again, so that the options are pictured without it.
    tap("#TRAY");
    tap("#PREFERENCES", "options");
    sheet.key("back");

    state.select(BrowserLevel::Round, {combined->uuid, true});
    state.select(BrowserLevel::EndSet, {combined->endSets().front()->uuid, true});
    showBrowser(sheet, "ends");
    state.select(BrowserLevel::Top, {forest->eventUUID, true});
    showBrowser(sheet, "field");
    tap(forest->getDisplayString(), "hint");
    // The handle's right edge, x + w, may touch the left edge of the tab but not pass it. The
    // check is made here because a picture alone would not report the overlap.
    if (const auto handle = sheet.find("#TRAY"), tab = sheet.find("#JOURNAL_TAB");
        handle->x + handle->w > tab->x)
        sheet.faults.push_back("the quick tabs reach over the handle of a tray");
    sheet.tap("#REORDER");
    sheet.advance(300);
    sheet.snap("reversed");
}

const Page browser("browser", browse);

}  // namespace

/*
 * Fills a page with the name, date, send buttons and scores of one event. The scene object is
 * reused, so open() empties the body, fetches the event by the identifier in the route and builds
 * everything anew. willHide() empties the body again, so nothing drawn for one event stays for the
 * next.
 */
#include "events/SceneSummaryEvent.h"

#include "XDCommon/texts/XDText.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTab.h"
#include "events/XDisplaySummaryEvent.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/summaries/sendButtons.h"

namespace {

constexpr double rowHeight = 33;  // for the name, and the buttons beside it

}  // namespace

SceneSummaryEvent::SceneSummaryEvent() : PaperScene({.title = tr("summary")}) {}

void SceneSummaryEvent::open(const Route& route) {
    body_->purgeContainedItems();
    const auto event = XLogicEvent::fetchEventIfExists(*route.event);
    if (!event) {
        // The event may be gone by the time the route is opened. Going home is put off until the
        // scene has opened, because open() itself is still part of that navigation.
        scope_.afterOpen(0, goHome);
        return;
    }
    header->tellWhose(event->shooter());
    addNameAndDate(*event);
    body_->appendItem(rounds::sendButtons({event, db().currentUserUUID}),
                      {.x = width - SendButtons::width - 4});
    // The summary starts rowHeight below the top of the body, which itself starts at contentTop,
    // so both are taken off the height.
    body_->appendItem<XDisplaySummaryEvent>({.archer = db().currentUserUUID,
                                             .event = event,
                                             .maxWidth = width,
                                             .maxHeight = height - contentTop - rowHeight,
                                             .coveredWidth = XDQuickTab::width},
                                            {.y = rowHeight});
}

void SceneSummaryEvent::willHide() {
    body_->purgeContainedItems();
}

void SceneSummaryEvent::addNameAndDate(const XLogicEvent& event) {
    // With a width of 320 and send buttons 60 wide, the name is scaled into 320 - 7 - 70 = 243 and
    // stays clear of the buttons.
    constexpr double left = 7, buttons = SendButtons::width + 10;
    body_->appendItem<XDText>({.text = event.getDisplayString(),
                               .x = left,
                               .font = BoldFontName,
                               .fontSize = 16,
                               .color = "VERY_DARK_ORANGE",
                               .scalingToWidthX = width - left - buttons,
                               .leeway = {.isName = true},
                               .embossed = true});
    body_->appendItem<XDText>(
        {.text = event.getDateString(), .x = left, .y = 17, .font = ItalicFontName, .color = "GRAY_DARK"});
}

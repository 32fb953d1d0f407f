/*
 * Stores events, locations and shots, then opens the event screens on them. Helpers save the
 * records and return the event where a page needs it to hang rounds on. Screens are given the
 * event's UUID rather than the object, so records are saved and shots placed before going there.
 * The last page only opens the category overlay, with a callback that ignores the choice.
 */
#include "app/Navigation.h"
#include "app/routes/events.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicLocation.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/BrowserState.h"
#include "support/samples/placedShots.h"

using namespace shooting;

namespace {

Ptr<XLogicEvent> league() {
    const auto event = newEvent();
    event->name = "Club indoor league";
    event->save();
    return event;
}

void addLocation(const std::string& name) {
    const auto location = create<XLogicLocation>();
    location->name = name;
    location->save();
}

const Page eventConfig("eventConfig", [](Sheet& sheet) {
    // Taps one control and waits. With no step name it takes no picture, so tap("#TRAY") merely
    // moves on, while tap("#TRAY", "tray") also snaps.
    const auto tap = [&sheet](const std::string& what, const std::string& step = {}) {
        sheet.tap(what);
        sheet.advance(1000);
        if (!step.empty()) sheet.snap(step);
    };
    const Uuid event = league()->uuid;
    addLocation("Sherwood");
    addLocation("Archers of the Old Town and the Villages around it, second range");
    // Together with the two named ones this makes fourteen locations, enough for a long list.
    for (int number = 1; number <= 12; ++number) addLocation("Hall " + std::to_string(number));
    sheet.addQuickTabs();
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.event = event}});
    sheet.advance(2000);
    tap("#TRAY");
    tap("#CONFIGURE", "practice");
    tap("#LOCATION");
    tap("Sherwood", "locations");
    tap("#TRAY", "tray");
    tap("#PLUS", "new");
    // Leaves the new location, so that the next tap reaches the event's own controls again.
    sheet.key("back");
    tap("#competitionNot", "competition");
    tap("#CALENDAR", "date");
});

const Page eventSummary("eventSummary", [](Sheet& sheet) {
    // Goes to the summary anew for the event passed in, so one page can show several in turn.
    const auto show = [&sheet](const XLogicEvent& event, const std::string& step) {
        nav().go(route::SceneSummaryEvent{.event = event.uuid});
        sheet.advance(1000);
        sheet.snap(step);
    };
    sheet.addQuickTabs();
    const auto event = league();
    // Three scored rounds of 6, 8 and 3 ends, and below them a practice with shots in its first
    // end only, are put in the same event.
    placeEnds(*newRound("FITA 720", {}, event), 6);
    placeEnds(*newRound("FITA Women Senior", {}, event), 8);
    placeEnds(*newRound("Imperial: Worcester", {}, event), 3);
    place(*newPractice({}, event)->endSets().front()->ends().front());
    show(*event, "twoFaceGroups");

    const auto indoor = newEvent();
    indoor->name = "The winter cup of the Archers of the Old Town and its friends";
    indoor->save();
    // Two rounds of the same kind, ten ends each, give the summary twenty ends to plot.
    for (int round = 0; round < 2; ++round) placeEnds(*newRound("Vegas 300", {}, indoor), 10);
    show(*indoor, "plot");
    // Drags along the left edge, at x = 4, from y 400 up to 150.
    sheet.drag({4, 400}, {4, 150}, 1000);
    sheet.advance(500);
    sheet.tap("#GROUPS");
    sheet.advance(1000);
    sheet.snap("groups");
    // A new event with no name set and no rounds added.
    show(*newEvent(), "empty");
});

const Page categorySelect("categorySelect", [](Sheet& sheet) {
    nav().overlay(nav().showing(), route::OverlayCategorySelect{.chosen = [](XEnumCategoryType) {}});
    sheet.advance(1000);
});

}  // namespace

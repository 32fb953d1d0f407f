/*
 * Opens a list of all locations as cards and reports the chosen UUID. The list works with UUIDs,
 * from which each card fetches its own location. The row for a new location stores one first and
 * then passes its UUID on like any other choice.
 */
#include "events/locations/chooseLocation.h"

#include "base/tr.h"
#include "display/cards/openSelection.h"
#include "events/locations/XDPickerItemLocation.h"
#include "model/people/XLogicLocation.h"

namespace events {

namespace {

using LocationList = XDWidgetSelectItem<Uuid>;

std::vector<Uuid> allLocations() {
    std::vector<Uuid> uuids;
    for (const auto& location : XLogicLocation::fetchAllLocationRows()) uuids.push_back(location->uuid);
    return uuids;
}

void handleCreateLocation(const LocationList::Done& done) {
    const auto made = create<XLogicLocation>();
    // A provisional name, which the archer can change on the card. Saving comes before `done`,
    // since a card can only fetch a stored location.
    made->name = "New Location";
    made->save();
    done(made->uuid);
}

}  // namespace

void chooseLocation(Scope& owner, const LocationQuestion& question) {
    // Copies the current UUID, as `question` is only a reference and the list may be built after
    // this call.
    const auto locations = [current = question.current](double width, double height) {
        return LocationList::Options{.maxWidth = width,
                                     .maxHeight = height,
                                     .dataObjects = allLocations(),
                                     .pickerItemConstructor = makeCard<XDPickerItemLocation>,
                                     .pickerItemOptions = {.style = styles::grayCard},
                                     .currentChoice = current,
                                     .newDataItemTitle = tr("sceneEventConfigNewLocation"),
                                     .newDataItemConstructor = handleCreateLocation};
    };
    const auto choose = [chosen = *question.chosen](const std::optional<Uuid>& location) {
        // Without a choice `chosen` is not called; `closed` goes separately to the selection as
        // its exit callback.
        if (location) chosen(*location);
    };
    openSelection<Uuid>(
        owner, {.padding = 8, .title = tr("sceneEventConfigEventsLocation"), .exitCallback = question.closed},
        locations, choose);
}

}  // namespace events

#include "rounds/cards/BrowserState.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
#include "data/settings/appLocalPersistence.h"

using appLocalPersistence::binPreferences;

namespace {

// In the order of `BrowserLevel`.
constexpr const char* levelKeys[] = {"lastSelectedTopBrowserItemState", "lastSelectedRoundState",
                                     "lastSelectedEndSetState", "lastSelectedEndState"};
constexpr const char* latestKey = "latestUUIDSelected";

}  // namespace

std::optional<BrowserState::Selection> BrowserState::at(BrowserLevel level) const {
    const Json record = binPreferences(archer_.text()).all().value(levelKeys[int(level)], Json());
    const auto uuid = uuidIn(record, "uuid");
    if (!uuid) return {};
    return Selection{*uuid, member<bool>(record, "isOpen").value_or(false)};
}

std::optional<Uuid> BrowserState::latest() const {
    return uuidIn(binPreferences(archer_.text()).all(), latestKey);
}

void BrowserState::select(BrowserLevel level, const Selection& selection) {
    store(level, selection, selection.uuid);
}

void BrowserState::close(BrowserLevel level) {
    if (const auto selection = at(level)) store(level, {selection->uuid}, {});
}

void BrowserState::store(BrowserLevel level, const Selection& selection, const std::optional<Uuid>& latest) {
    Json values{{levelKeys[int(level)], {{"uuid", selection.uuid.text()}, {"isOpen", selection.isOpen}}}};
    if (latest) values[latestKey] = latest->text();
    if (!selection.isOpen || at(level) != selection)
        for (int below = int(level) + 1; below < std::ssize(levelKeys); ++below)
            values[levelKeys[below]] = Json::object();
    binPreferences(archer_.text()).setEach(values);
}

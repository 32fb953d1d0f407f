/*
 * Keeps one remembered card per browser level for an archer, plus the card selected last, each
 * under its own preference key. The object itself holds just the archer's identifier; reads and
 * writes go to the settings. Both select() and close() write through store(), which decides
 * whether the deeper levels are forgotten, but close() leaves the latest card as it was.
 */
#include "rounds/cards/BrowserState.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
#include "data/settings/appLocalPersistence.h"

using appLocalPersistence::binPreference;
using Selection = BrowserState::Selection;

namespace {

// In the order of `BrowserLevel`.
constexpr const char* levelKeys[] = {"lastSelectedTopBrowserItemState", "lastSelectedRoundState",
                                     "lastSelectedEndSetState", "lastSelectedEndState"};

Setting<Selection> selectionOf(const Uuid& archer, int level) {
    return {binPreference(archer, levelKeys[level])};
}

Setting<std::optional<Uuid>> latestOf(const Uuid& archer) {
    return {binPreference(archer, "latestUUIDSelected")};
}

}  // namespace

Selection Selection::fromJson(const Json& record) {
    return {uuidIn(record, "uuid").value_or(Uuid()), member<bool>(record, "isOpen").value_or(false)};
}

Json Selection::toJson() const {
    return uuid.isEmpty() ? Json::object() : Json{{"uuid", uuid.text()}, {"isOpen", isOpen}};
}

std::optional<Selection> BrowserState::at(BrowserLevel level) const {
    const Selection selection = selectionOf(archer_, int(level)).get();
    return selection.uuid.isEmpty() ? std::nullopt : std::optional(selection);
}

std::optional<Uuid> BrowserState::latest() const {
    return latestOf(archer_).get();
}

void BrowserState::select(BrowserLevel level, const Selection& selection) {
    latestOf(archer_).change(selection.uuid);
    store(level, selection);
}

void BrowserState::close(BrowserLevel level) {
    if (const auto selection = at(level)) store(level, {selection->uuid});
}

// An unchanged open card keeps the levels below. With round A remembered as open, storing A as
// open again leaves its end-set and end alone, while storing A as closed, or round B, empties both
// first.
void BrowserState::store(BrowserLevel level, const Selection& selection) {
    if (!selection.isOpen || at(level) != selection)
        for (int below = int(level) + 1; below < std::ssize(levelKeys); ++below)
            selectionOf(archer_, below).change({});
    selectionOf(archer_, int(level)).set(selection);
}

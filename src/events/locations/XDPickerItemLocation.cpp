/*
 * Shows one location as a card, which keeps only the UUID and fetches the location anew for each
 * use. A location deleted in the meantime thus gives an empty card, and its actions do nothing.
 * Selecting the card adds a tray to rename or delete it, unless the location is locked.
 */
#include "events/locations/XDPickerItemLocation.h"

#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/text/utilsEdit.h"
#include "model/people/XLogicLocation.h"

XDPickerItemLocation::XDPickerItemLocation(const Uuid& location, const Options& options)
    : ContentCard(options), uuid_(location) {}

Ptr<XLogicLocation> XDPickerItemLocation::location() const {
    return fetch<XLogicLocation>(uuid_);
}

CardContent XDPickerItemLocation::content() {
    const auto shown = location();
    if (!shown) return {};
    return {.lines = {{shown->getDisplayString(), 12, BoldFontName, "VERY_DARK_ORANGE"}}};
}

void XDPickerItemLocation::_assertionsForSelected() {
    const auto shown = location();
    if (!shown || shown->isLocked()) return;
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemLocation",
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { handleEditName(); }}, {"DELETE", [this] { deleteLocation(); }}}});
}

void XDPickerItemLocation::handleEditName() {
    const auto rename = [this](const std::string& name) {
        // Fetched again, because the location may have been deleted while the dialog was open.
        const auto renamed = location();
        if (!renamed) return;
        renamed->name = name;
        renamed->save();
        refresh();
    };
    if (const auto shown = location())
        utilsEdit::editName(
            scope_,
            {.value = shown->getDisplayString(), .title = tr("utilsEvent_locationName"), .callback = rename});
}

void XDPickerItemLocation::deleteLocation() {
    const auto leave = [this](bool wasDeleted) {
        // The card stays when the location was not deleted, so the list keeps matching what is
        // stored.
        if (wasDeleted) remove();
    };
    if (const auto unwanted = location()) unwanted->deleteLocation(scope_, leave);
}

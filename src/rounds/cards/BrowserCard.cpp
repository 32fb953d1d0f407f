/*
 * Opens and closes a card's children, and shows its tray while it is selected. Subclasses supply
 * both through `childCards` and `tray`.
 */
#include "rounds/cards/BrowserCard.h"

#include <algorithm>

#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"

BrowserCard::BrowserCard(const Uuid& uuid, BrowserLevel level, ui::Size size, const CardStyle& style)
    : ContentCard(
          {.maxWidth = size.w, .maxHeight = size.h, .style = style, .styleWarning = styles::cardWarning}),
      uuid(uuid),
      level(level) {}

// The action copies the identifier, so it does not depend on the card's lifetime. Without a
// callback it is empty, and counts as no action for the tray.
ReleaseAction BrowserCard::actionFor(const std::function<void(const Uuid&)>& callback) const {
    if (!callback) return {};
    return [callback, record = uuid] { callback(record); };
}

void BrowserCard::showChildren() {
    showSubPickers(childCards());
    expand();
    hideHint();
}

void BrowserCard::hideChildren() {
    hideSubPickers();
    unexpand();
}

// Builds the child cards anew and compares identifiers in order, so a moved child counts as a
// change too. A closed card skips that work.
bool BrowserCard::hasOutdatedChildren() const {
    const auto uuidOf = [](const Ptr<XDPickerItem>& card) { return dynamic_cast<BrowserCard&>(*card).uuid; };
    return isOpen() && !std::ranges::equal(subPickers(), childCards(), {}, uuidOf, uuidOf);
}

void BrowserCard::_assertionsForSelected() {
    if (!isOpen()) popHint(tr("nav_rowTouch"));
    const Tray own = tray();
    if (std::ranges::any_of(own.actions, [](const auto& action) { return bool(action.second); }))
        selectionGroup().appendItem<XDisplayActionTray>(
            {.name = own.name, .rowWidth = maxWidth(), .actions = own.actions, .skipCloseOnNoteTap = true});
}

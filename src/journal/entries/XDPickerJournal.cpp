/*
 * Builds the cards of a journal and keeps the owner's choice among them. The base class gets the
 * finished list before the journal's own members exist, so the list is made by a static method.
 * The constructor then looks up the remembered entry by its UUID and selects its card, if there is
 * one. Later selections play a click and store the UUID of their entry for the next time.
 */
#include "journal/entries/XDPickerJournal.h"

#include "base/Notices.h"
#include "data/settings/appLocalPersistence.h"
#include "journal/entries/XDPickerItemLogEntry.h"

namespace {

Ptr<XDPickerItem> createPickerItem(const Ptr<XLogicLogEntry>& entry, double listWidth, bool isReadOnly) {
    return std::make_shared<XDPickerItemLogEntry>(entry, listWidth - 10, isReadOnly);
}

const Uuid& entryOn(const XDPickerItem& card) {
    // The cast to a reference throws for another kind of card, so cards must come from
    // `createPickerItem`.
    return dynamic_cast<const XDPickerItemLogEntry&>(card).uuid;
}

}  // namespace

XDPickerJournal::XDPickerJournal(const Options& options)
    : XDPickerVerticalCards(listOf(options)),
      lastLogEntrySelectedUUID_{
          appLocalPersistence::binPreference(options.ownerUUID, "lastLogEntrySelectedUUID")} {
    if (!options.isReadOnly) selectRemembered();
    // Must follow `selectRemembered`: until then, `itemSelected` jumps to the card without a click
    // and without storing the choice again.
    isInitialLoad_ = false;
}

XDPicker::Options XDPickerJournal::listOf(const Options& options) {
    XDPickerItem::List cards;
    for (const auto& entry : options.entries)
        cards.push_back(createPickerItem(entry, options.maxWidth, options.isReadOnly));
    return {.maxWidth = options.maxWidth,
            .maxHeight = options.maxHeight,
            .pickerList = std::move(cards),
            .justify = Justify::Right,
            .itemGap = 6,
            .includeScrollBar = true,
            .onItemReselectCallback = [](XDPickerItem&) { notices().playSound("click"); },
            .noPickerItemsMessage = options.noPickerItemsMessage};
}

void XDPickerJournal::selectRemembered() {
    const Uuid remembered = lastLogEntrySelectedUUID_.get();
    for (const Ptr<XDPickerItem>& card : pickerList())
        if (entryOn(*card) == remembered) return selectItem(*card);
}

void XDPickerJournal::assertNewItem(const Ptr<XLogicLogEntry>& entry) {
    const auto card = createPickerItem(entry, maxWidth(), false);
    insertItem(card, 1);
    selectItem(*card);
}

void XDPickerJournal::itemSelected(XDPickerItem& card) {
    if (isInitialLoad_) return jumpToItemIfNotVisible(card);
    notices().playSound("click");
    scrollToItemIfNotVisible(card);
    lastLogEntrySelectedUUID_.set(entryOn(card));
}

/*
 * Shows journal entries in a list, below a row to add and filter them if the route allows new
 * ones. With a map of records in the route it shows the entries about those records, unfiltered;
 * otherwise those of the owner that pass the stored filter. Adding goes from the plus button
 * through up to two rows of choices, for type and subtype, to a dialog, and the saved entry is
 * then handed to the list. Changing the filter stores it and builds the list anew.
 */
#include "journal/entries/XDJournal.h"

#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "app/Navigation.h"
#include "base/Error.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "display/dialogs/choices/XDisplayBlockingDialogCheckboxChoices.h"
#include "journal/entries/XDPickerJournal.h"
#include "journal/entries/utilsLogEntry.h"
#include "platform/press.h"

namespace {

constexpr double captionX = 40, captionY = 8;

}  // namespace

// The row has to come first, because building the list writes the number of hidden entries into
// it.
XDJournal::XDJournal(const Route& route, ui::Size room) : route_(route), room_(room) {
    if (!route_.creatableTypes.empty()) addNewEntryRow();
    buildPicker();
}

void XDJournal::addNewEntryRow() {
    const auto add = [this](const ui::Touch& touch) { addNewLogEntry(*touch.target); };
    // The button takes another shape when pressing it leads to a choice rather than straight to a
    // dialog.
    const auto shape = hasChoice() ? std::optional(ButtonShape::RRECT_CHOICE) : std::nullopt;
    appendItem(XDButton::getButton("PLUS", add, {.shape = shape}), {.x = 4});
    caption_ = appendItem<XDText>(
        {.text = route_.addButtonTitle.empty() ? tr("journal_newJournalEntry") : route_.addButtonTitle,
         .font = BoldFontName,
         .fontSize = 14,
         .scalingToWidthX = room_.w / 2},
        {.x = captionX, .y = captionY});
    ui::onRelease(*caption_, add, {.keys = ui::Press::Nothing});
    // The filter does not apply to entries about records, so `hidden_` stays null for them and
    // `tellHidden` does nothing.
    if (route_.recordTypeToUUIDMap) return;
    const double filterX = room_.w - 66;
    appendItem(XDButton::getButton("FILTER", [this] { filterEntries(); }), {.x = filterX});
    hidden_ = appendItem<XDText>({.x = captionX,
                                  .y = 20,
                                  .font = ItalicFontName,
                                  .fontSize = 10,
                                  .color = "GRAY_DARK",
                                  .scalingToWidthX = filterX - captionX - 4});
}

// Entries that are added or deleted in the list do not change this number.
void XDJournal::tellHidden(std::int64_t count) {
    if (!hidden_) return;
    hidden_->setText(count > 0 ? tr("journal_hiddenByFilter", shownCount(count)) : "");
    // Moves the caption up from 8 to 3 to make room for the line below it, which starts at 20.
    // `caption_` is there whenever `hidden_` is.
    caption_->moveTo(captionX, count > 0 ? 3 : captionY);
}

void XDJournal::buildPicker() {
    // Called again after each change of the filter, so the former list has to go first.
    if (picker_) picker_->remove();
    const Uuid owner = route_.ownerUUID;
    const auto& records = route_.recordTypeToUUIDMap;
    auto entries = records
                       ? XLogicLogEntry::fetchForObjects(*records)
                       : XLogicLogEntry::fetchForOwner(owner, appLocalPersistence::getJournalFilterSetting());
    // The filter's effect is the difference between all entries and those fetched: of 40 entries
    // with 28 fetched, 12 are hidden.
    const std::int64_t hidden =
        records ? 0 : XLogicLogEntry::countLogEntriesForOwner(owner) - std::ssize(entries);
    // Worked out here, since `entries` is moved into the list below and must not be asked
    // afterwards.
    const bool areAllHidden = entries.empty() && hidden > 0;
    tellHidden(hidden);
    const bool canAdd = !route_.creatableTypes.empty();
    // Starts the list below the row of buttons, or near the top when there is none.
    const double top = canAdd ? 36 : 10;
    picker_ = appendItem<XDPickerJournal>({.maxWidth = room_.w - 3,
                                           .maxHeight = room_.h - top,
                                           .ownerUUID = owner,
                                           .entries = std::move(entries),
                                           .noPickerItemsMessage = areAllHidden ? tr("journal_allFilteredOut")
                                                                   : canAdd     ? tr("journal_start")
                                                                                : tr("journal_empty")},
                                          {.x = 1, .y = top});
}

void XDJournal::filterEntries() {
    const auto show = [this](const std::vector<XEnumLogEntryType>& types) {
        // Has to be stored before the list is built, which reads the filter from the settings.
        appLocalPersistence::setJournalFilterSetting(types);
        buildPicker();
    };
    nav().popup<XDisplayBlockingDialogScrollingCheckboxes<XEnumLogEntryType>>(
        scope_, {.title = tr("journal_filterEntries"),
                 .choices = valuesInOrder<XEnumLogEntryType>(),
                 .currentChoices = appLocalPersistence::getJournalFilterSetting(),
                 .callOnOk = show});
}

// Needs at least one creatable type, as `front` on an empty list is undefined. Its callers keep to
// this: the row, and with it the button, exists only if there is one.
bool XDJournal::hasChoice() const {
    return route_.creatableTypes.size() > 1 || !route_.creatableTypes.front().subTypes.empty();
}

void XDJournal::addNewLogEntry(const ui::Node& plusButton) {
    // One type without subtypes leaves nothing to ask, so the dialog opens at once.
    if (!hasChoice()) return createLogEntryOfType(route_.creatableTypes.front().logEntryTypeEnum);
    std::vector<XDMultiButton::Button> buttons;
    for (const JournalKind& kind : route_.creatableTypes) {
        const XEnumLogEntryType type = kind.logEntryTypeEnum;
        const std::string name(toButtonName(type));
        // Types without subtypes create an entry when pressed; the others open a second row under
        // their button. Capturing `kind` by reference works because it lies in `route_`, which is
        // const and lives as long as this object.
        if (kind.subTypes.empty())
            buttons.push_back(
                {name, [this, type] { createLogEntryOfType(type); }, getDisplayString(type), " "});
        else
            buttons.push_back({name,
                               [this, &kind](const ui::Touch& touch) { chooseSubType(kind, *touch.target); },
                               getDescriptionString(type), "..."});
    }
    offer(std::move(buttons), plusButton);
}

void XDJournal::chooseSubType(const JournalKind& kind, const ui::Node& typeButton) {
    const XEnumLogEntryType type = kind.logEntryTypeEnum;
    std::vector<XDMultiButton::Button> buttons;
    // All buttons of this row carry the picture name of the type; only their titles tell the
    // subtypes apart.
    for (const Measurement* subType : kind.subTypes)
        buttons.push_back({std::string(toButtonName(type)),
                           [this, type, subType] { createLogEntryOfType(type, subType); }, nameOf(*subType)});
    offer(std::move(buttons), typeButton);
}

// The rows belong to `choices_` rather than `scope_`, so they can be closed together without
// touching other dialogs.
void XDJournal::offer(std::vector<XDMultiButton::Button> buttons, const ui::Node& pressed) {
    nav().popup<XDBlockingMultiButton>(
        choices_, {.under = topCentreOf(pressed), .row = {.buttons = std::move(buttons), .buttonSize = 50}});
}

void XDJournal::createLogEntryOfType(XEnumLogEntryType type, const Measurement* subType) {
    // Closes the rows of types and subtypes before the dialog opens.
    choices_.clear();
    const auto entry = XLogicLogEntry::newFor(route_.ownerUUID, type);
    if (subType) entry->subType = subType->type;
    // An entry about something other than its owner needs the UUID of that record. A route that
    // offers such a type without a record for it is a programming error, hence the exception.
    if (!XLogicLogEntry::isAboutItsOwner(type)) {
        const auto& records = route_.recordTypeToUUIDMap;
        if (!records || !records->contains(type))
            throw Error("Should not be creating an owned LogEntry if the recordUUID is nil");
        entry->recordUUID = records->at(type).uuid;
    }
    // Looks up `picker_` only when the entry is saved, so a list rebuilt in the meantime gets it.
    // Without success the list is not touched.
    utilsLogEntry::openBlocker(scope_, {.entry = entry, .successCallback = [this](const auto& saved) {
                                            picker_->assertNewItem(saved);
                                        }});
}

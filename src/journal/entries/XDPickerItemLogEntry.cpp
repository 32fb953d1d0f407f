/*
 * Shows a journal entry as a card and, when it is selected, offers to edit it, move its date or
 * time, or delete it. A card that can change its entry keeps only the UUID and fetches the entry
 * before each step, because it may vanish while a dialog is open. In that case editing and moving
 * tell the archer and remove the card. A read-only card holds the entry itself and has no tray.
 */
#include "journal/entries/XDPickerItemLogEntry.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogTime.h"
#include "journal/entries/entryContent.h"
#include "journal/entries/entryKinds.h"
#include "journal/entries/utilsLogEntry.h"

// `readOnlyEntry_` is also the flag for the mode: null means that the entry can be changed.
XDPickerItemLogEntry::XDPickerItemLogEntry(const Ptr<XLogicLogEntry>& entry, double maxWidth, bool isReadOnly)
    : ContentCard(
          {.maxWidth = maxWidth, .maxHeight = 46, .style = journal::kindOf(entry->logEntryTypeEnum).style}),
      uuid(entry->uuid),
      readOnlyEntry_(isReadOnly ? entry : nullptr) {}

CardContent XDPickerItemLogEntry::content() {
    const auto entry = logEntry();
    if (!entry) return {.lines = {{tr("journal_entryIsGone"), 11, ItalicFontName}}};
    CardContent content = journal::contentOf(*entry, scope_);
    content.hasTray = !readOnlyEntry_;
    return content;
}

void XDPickerItemLogEntry::_assertionsForSelected() {
    if (readOnlyEntry_) return;
    const auto changeDate = [this] {
        askForMoment<XDisplayBlockingDialogDate>(tr("xdTrainingLogSlidePanel_changeEntryDate"));
    };
    const auto changeTime = [this] {
        askForMoment<XDisplayBlockingDialogTime>(tr("xdTrainingLogSlidePanel_changeEntryTime"));
    };
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "cardFavorite",
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { handleEditLogEntry(); }},
                     {"CALENDAR", changeDate},
                     {"TIME", changeTime},
                     {"DELETE", [this] { handleDeleteEntry(); }}}});
}

void XDPickerItemLogEntry::handleEditLogEntry() {
    // Fetches the entry itself instead of taking the one below, as time may pass until the archer
    // confirms.
    const auto edit = [this] {
        if (const auto entry = entryOrLeave())
            utilsLogEntry::openBlocker(scope_,
                                       {.entry = entry, .successCallback = [this](auto&) { refresh(); }});
    };
    const auto entry = logEntry();
    // Only measurements ask for confirmation first. A missing entry goes straight to `edit`, which
    // reports that it is gone.
    if (entry && journal::kindOf(entry->logEntryTypeEnum).form == journal::EntryKind::Measurement)
        confirm(scope_, tr("changeMetricWarning"), edit);
    else
        edit();
}

template <class Dialog>
void XDPickerItemLogEntry::askForMoment(const std::string& title) {
    // Serves both dialogs; they differ only in which parts of the answer are kept.
    const auto store = [this](utilsDate::LocalTime moment) {
        const auto entry = entryOrLeave();
        if (!entry) return;
        if constexpr (std::same_as<Dialog, XDisplayBlockingDialogDate>) {  // it answers with the present time
            const utilsDate::LocalTime before = utilsDate::localTime(entry->date);
            // Keeps the time of the entry and takes only the day from the dialog: an entry of 3
            // May, 14:20, moved to 5 May becomes 5 May, 14:20, whatever the time is now.
            moment = {moment.year, moment.month, moment.day, before.hour, before.min, before.sec};
        }
        entry->date = utilsDate::momentOf(moment);
        entry->save();
        refresh();
        // The shots may be of another week now.
        if (entry->logEntryTypeEnum == XEnumLogEntryType::SHOTS) shotsTaken();
    };
    if (const auto entry = entryOrLeave())
        nav().popup<Dialog>(
            scope_, {.title = title, .dateValue = utilsDate::localTime(entry->date), .callOnOk = store});
}

void XDPickerItemLogEntry::handleDeleteEntry() {
    confirm(scope_, tr("xdTrainingLogSlidePanel_delete"), [this] {
        // An entry that is already gone needs no erasing, but its card still has to leave the
        // list.
        if (const auto entry = logEntry()) entry->erase();
        remove();
        // Sent after the erasing, and for an entry of any type, unlike after a change of date.
        shotsTaken();
    });
}

// A read-only card does not ask the database, so for it this is never null.
Ptr<XLogicLogEntry> XDPickerItemLogEntry::logEntry() const {
    return readOnlyEntry_ ? readOnlyEntry_ : fetch<XLogicLogEntry>(uuid);
}

// After a null result the card has been removed, so callers have to stop there.
Ptr<XLogicLogEntry> XDPickerItemLogEntry::entryOrLeave() {
    if (const auto entry = logEntry()) return entry;
    refuse(tr("journal_entryIsGone"));
    remove();
    return nullptr;
}

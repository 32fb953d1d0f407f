#pragma once

#include "base/time/utilsDate.h"
#include "display/cards/ContentCard.h"
#include "model/journal/XLogicLogEntry.h"

// The card of a journal entry of any type. While it is selected it carries the tray that edits, dates and
// deletes the entry.
class XDPickerItemLogEntry final : public ContentCard {
public:
    XDPickerItemLogEntry(const Ptr<XLogicLogEntry>&, double maxWidth, bool isReadOnly);

    const Uuid uuid;

private:
    CardContent content() override;
    void _assertionsForSelected() override;

    void handleEditLogEntry();
    template <class Dialog>
    void askForMoment(const std::string& title);
    void handleDeleteEntry();

    Ptr<XLogicLogEntry> logEntry() const;  // nullptr: it is gone
    Ptr<XLogicLogEntry> entryOrLeave();    // if it is gone the card says so, and goes too

    const Ptr<XLogicLogEntry> readOnlyEntry_;  // it may have no row on this device
};

#pragma once

#include "base/time/utilsDate.h"
#include "display/cards/ContentCard.h"
#include "model/journal/XLogicLogEntry.h"

// The card of a journal entry of any type, with buttons that edit it, delete it and change its date.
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

    Ptr<XLogicLogEntry> logEntry() const;  // nullptr: it was deleted
    Ptr<XLogicLogEntry> entryOrLeave();    // if deleted, tells the archer and removes the card

    const Ptr<XLogicLogEntry> readOnlyEntry_;  // the entry may have no row on this device
};

#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "data/settings/Setting.h"
#include "model/journal/XLogicLogEntry.h"

// Journal entries, the newest first. At first, the one that the owner selected last is selected, even if that
// was in another journal.
class XDPickerJournal final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> ownerUUID;
        XLogicLogEntry::Entries entries{};
        bool isReadOnly = false;  // another archer's journal
        std::string noPickerItemsMessage{};
    };
    explicit XDPickerJournal(const Options&);

    void assertNewItem(const Ptr<XLogicLogEntry>&);  // adds it at the top and selects it

private:
    static XDPicker::Options listOf(const Options&);
    void selectRemembered();
    void itemSelected(XDPickerItem&) override;

    const Setting<Uuid> lastLogEntrySelectedUUID_;
    bool isInitialLoad_ = true;
};

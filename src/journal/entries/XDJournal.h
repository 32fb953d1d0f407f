#pragma once

#include "XDCommon/XD.h"
#include "XDCommon/buttons/XDMultiButton.h"
#include "app/routes/journal.h"

class XDPickerJournal;
class XDText;

// The journal of an archer, or its entries about some records, below a button that adds one.
class XDJournal final : public XD {
public:
    using Route = route::XDJournal;
    XDJournal(const Route&, ui::Size room);

private:
    void addNewEntryRow();
    void tellHidden(std::int64_t count);
    void buildPicker();
    void filterEntries();

    bool hasChoice() const;
    void addNewLogEntry(const ui::Node& plusButton);
    void chooseSubType(const JournalKind&, const ui::Node& typeButton);
    void offer(std::vector<XDMultiButton::Button>, const ui::Node& pressed);
    void createLogEntryOfType(XEnumLogEntryType, const Measurement* subType = nullptr);

    const Route route_;
    const ui::Size room_;
    Ptr<XDText> caption_, hidden_;
    Ptr<XDPickerJournal> picker_;
    Scope choices_;  // owns the open rows of buttons for types and subtypes

    void removed() override { choices_.clear(); }
};

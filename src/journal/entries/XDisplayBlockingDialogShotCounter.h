#pragma once

#include "app/Form.h"
#include "data/constants/journalSubtypes.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class TextEntry;

// Corrects a number of unscored shots, and the comment about them. OK is refused without shots.
class XDisplayBlockingDialogShotCounter final : public XDisplayBlockingDialog, public app::Form {
public:
    struct Options {
        std::optional<LogEntryShotType> shotType{};
        int shotCount = 0;
        std::string comment{};
        Required<std::size_t> maxLength;  // of the comment, in bytes
        Handler<int, const std::string&> callOnOk{};
        Handler<> callOnCancel{};
    };
    explicit XDisplayBlockingDialogShotCounter(const Options&);
    std::optional<std::string> unsaved() const override;

private:
    bool submit(const Handler<int, const std::string&>&);

    const int countBefore_;
    int shotCount_ = 0;
    Ptr<TextEntry> editBox_;
};

#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"

// Asks for one line of text.
class XDisplayBlockingDialogTextField final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{}, textValue{};
        bool isProposal = false;                 // the text gives way to what is typed
        std::optional<std::size_t> maxLength{};  // in bytes
        ui::Keyboard inputType = ui::Keyboard::Default;
        Handler<const std::string&> callOnOk{};
        Handler<> callOnCancel{};
        static constexpr bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogTextField(const Options&);

    std::string getTextValue() const { return textField_->getText(); }

private:
    Ptr<TextEntry> textField_;
};

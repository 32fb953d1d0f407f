/*
 * Declares a dialog that asks for a name and a description together. Both getters read the live
 * entries, so they give what stands there now and not what was passed in the options.
 */
#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"

class XDisplayBlockingDialogNameAndDescription final : public XDisplayBlockingDialog {
public:
    struct Texts {
        std::string name, description;
    };
    struct Options {
        std::string title{}, name{}, description{};
        bool isNameProposed = false;                     // the name gives way to what is typed
        ui::Keyboard inputType = ui::Keyboard::Default;  // of the name
        Handler<const Texts&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogNameAndDescription(const Options&);

    std::string getName() const { return textField_->getText(); }
    std::string getDescription() const { return editBox_->getText(); }

private:
    // Both are null until the body of the constructor fills them, so the getters must not be
    // called earlier.
    Ptr<TextEntry> textField_, editBox_;
};

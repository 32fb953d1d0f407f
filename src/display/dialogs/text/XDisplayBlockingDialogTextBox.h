/*
 * Declares a dialog around a single text box, whose current text is both the answer to OK and the
 * result of `getTextValue`.
 */
#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"

// Asks for several lines of text, of any length.
class XDisplayBlockingDialogTextBox final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{}, textValue{};
        Handler<const std::string&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogTextBox(const Options&);

    // White space at the ends is trimmed, so a text of nothing but spaces comes back empty.
    std::string getTextValue() const { return editBox_->getText(); }

private:
    Ptr<TextEntry> editBox_;
};

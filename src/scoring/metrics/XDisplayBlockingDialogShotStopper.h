#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

// Waits for the archer to say that the arrow is shot. A suspend cancels it: the time would be wrong.
class XDisplayBlockingDialogShotStopper final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Handler<> callOnOk{}, callOnCancel{};
    };
    explicit XDisplayBlockingDialogShotStopper(const Options&);

    bool handleReturnKey() override {  // at once, because the time is running
        doOK();
        return true;
    }
};

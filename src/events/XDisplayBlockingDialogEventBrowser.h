#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

class XDCheckbox;

// The options of the event browser. The back key cancels it.
class XDisplayBlockingDialogEventBrowser final : public XDisplayBlockingDialog {
public:
    struct Options {
        bool useLimitInitialState = false;
        Handler<bool> callOnOk{};  // whether the list is to be limited
    };
    explicit XDisplayBlockingDialogEventBrowser(const Options&);

private:
    Ptr<XDCheckbox> limited_;
};

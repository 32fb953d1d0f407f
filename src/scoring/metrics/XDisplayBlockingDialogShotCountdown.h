#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

// Gives the archer five seconds to step to the line, a beep for each, and then takes OK by itself. A suspend
// cancels it.
class XDisplayBlockingDialogShotCountdown final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Handler<> callOnOk{}, callOnCancel{};
    };
    explicit XDisplayBlockingDialogShotCountdown(const Options&);

private:
    void doCountdown(int seconds);

    double due_;  // of the present second, as the clock has it
    Ptr<ui::Text> countDownText_;
};

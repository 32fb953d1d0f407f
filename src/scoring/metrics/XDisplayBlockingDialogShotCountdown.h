#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

// Counts down five seconds, each with a beep, while the archer steps to the line. Then it answers OK. A
// suspend cancels it.
class XDisplayBlockingDialogShotCountdown final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Handler<> callOnOk{}, callOnCancel{};
    };
    explicit XDisplayBlockingDialogShotCountdown(const Options&);

private:
    void doCountdown(int seconds);

    double due_;  // when the current second ends, by `Clock::ms()`
    Ptr<ui::Text> countDownText_;
};

#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

// Asks for a rating of the shot. Only an answer closes it.
class XDisplayBlockingDialogShotGatherer final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Handler<int> callOnOk{};  // one to five stars
    };
    explicit XDisplayBlockingDialogShotGatherer(const Options&);

    void doGoBack() override {}

private:
    int rating_ = 0;
};

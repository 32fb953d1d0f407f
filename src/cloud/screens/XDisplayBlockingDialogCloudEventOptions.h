#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

// Asks whether this device should take, free or break the lock of an event.
class XDisplayBlockingDialogCloudEventOptions final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        std::optional<std::string> lockedToDeviceUUID{};  // none: no device holds it
        Handler<> callOnOk{}, callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogCloudEventOptions(const Options&);
};

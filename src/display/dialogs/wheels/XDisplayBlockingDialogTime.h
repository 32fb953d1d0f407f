#pragma once

#include "base/time/utilsDate.h"
#include "display/dialogs/wheels/WheelDialog.h"

// Asks for a time of day.
class XDisplayBlockingDialogTime final : public display::WheelDialog {
public:
    struct Options {
        std::string title{};
        Required<utilsDate::LocalTime> dateValue;
        Handler<const utilsDate::LocalTime&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogTime(const Options&);

    utilsDate::LocalTime getTime() const;  // the chosen hour and minute, on the day of `dateValue`

private:
    utilsDate::LocalTime day_;
};

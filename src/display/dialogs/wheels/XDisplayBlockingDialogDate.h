#pragma once

#include "base/time/utilsDate.h"
#include "display/dialogs/wheels/WheelDialog.h"

// Asks for a day, from the year after `minYear` to next year. The year of `dateValue` is always offered.
class XDisplayBlockingDialogDate final : public display::WheelDialog {
public:
    struct Options {
        std::string title{};
        std::optional<utilsDate::LocalTime> dateValue{};  // none: 15 June 1980, or 15 June of the first year
        int minYear = 2000;
        Handler<const utilsDate::LocalTime&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogDate(const Options&);

    // `dateValue` itself if the day is the same, else that day at the present time.
    utilsDate::LocalTime getDate() const;

private:
    static int firstYearOf(const Options&);
    static std::vector<ui::Column> columnsOf(const Options&);

    int firstYear_;
    std::optional<utilsDate::LocalTime> start_;
};

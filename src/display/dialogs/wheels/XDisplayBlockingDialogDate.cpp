#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"

#include <algorithm>

#include "base/time/Clock.h"
#include "base/tr.h"

namespace {

enum Column { Month, Day, Year };

utilsDate::LocalTime now() {
    return utilsDate::localTime(Clock::epoch());
}

// A damaged date must not make a wheel of millions of rows.
int fourDigits(int year) {
    return std::clamp(year, 1, 9999);
}

}  // namespace

XDisplayBlockingDialogDate::XDisplayBlockingDialogDate(const Options& options)
    : WheelDialog(
          options, [this] { return getDate(); }, columnsOf(options)),
      firstYear_(firstYearOf(options)) {}

utilsDate::LocalTime XDisplayBlockingDialogDate::getDate() const {
    utilsDate::LocalTime date = now();
    date.year = firstYear_ + row(Year) - 1;
    date.month = row(Month);
    date.day = row(Day);
    return date;
}

int XDisplayBlockingDialogDate::firstYearOf(const Options& options) {
    const int usual = options.minYear + 1;
    return fourDigits(options.dateValue ? std::min(usual, options.dateValue->year) : usual);
}

std::vector<ui::Column> XDisplayBlockingDialogDate::columnsOf(const Options& options) {
    const utilsDate::LocalTime start = options.dateValue.value_or(utilsDate::LocalTime{1980, 6, 15});
    const int first = firstYearOf(options), year = std::max(fourDigits(start.year), first);
    return {{.labels = trList("sceneOverlayEditDateFieldMonthList"), .start = start.month, .width = 140},
            {.labels = numbers(1, 31), .start = start.day, .width = 60},
            {.labels = numbers(first, std::max(now().year + 1, year)), .start = year - first + 1}};
}

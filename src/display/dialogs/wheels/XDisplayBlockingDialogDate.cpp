/*
 * Asks for a date on three wheels and turns their rows back into a date. `dateWheels` gives the
 * place of each wheel, and both `columnsOf` and `getDate` use it, so that they agree on which
 * column is which. `firstYearOf` likewise serves both the labels and `firstYear_`, from which the
 * chosen year is counted.
 */
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"

#include <algorithm>
#include <chrono>
#include <tuple>

#include "base/time/Clock.h"
#include "base/tr.h"

using display::WheelDialog;

namespace {

// The wheels stand in the order in which the language writes a date.
struct DateWheels {
    // These are column indexes from 0. The year stands last in either order.
    int month, day, year = 2;
};
DateWheels dateWheels() {
    return tr("date_order", "m", "d", "y").starts_with('d') ? DateWheels{1, 0} : DateWheels{0, 1};
}

utilsDate::LocalTime now() {
    return utilsDate::localTime(Clock::epoch());
}

// The wheel of days always goes to 31.
int lastDayOf(int year, int month) {
    // This gives 29 for February 2024 and 28 for February 2023.
    return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

// A damaged date must not give a wheel with millions of rows.
int fourDigits(int year) {
    return std::clamp(year, 1, 9999);
}

}  // namespace

XDisplayBlockingDialogDate::XDisplayBlockingDialogDate(const Options& options)
    : WheelDialog(
          options, [this] { return getDate(); }, columnsOf(options)),
      firstYear_(firstYearOf(options)),
      start_(options.dateValue) {}

utilsDate::LocalTime XDisplayBlockingDialogDate::getDate() const {
    const DateWheels wheels = dateWheels();
    // The time of day comes from the present; the wheels replace only the day, month and year.
    utilsDate::LocalTime date = now();
    // Row 1 is the first year itself: with 2001 as the first, row 10 is 2010.
    date.year = firstYear_ + row(wheels.year) - 1;
    date.month = row(wheels.month);
    // The 31st in a shorter month becomes its last day, so 31 February 2023 gives the 28th.
    date.day = std::min(row(wheels.day), lastDayOf(date.year, date.month));
    const auto dayOf = [](const utilsDate::LocalTime& time) {
        return std::tie(time.year, time.month, time.day);
    };
    return start_ && dayOf(*start_) == dayOf(date) ? *start_ : date;
}

int XDisplayBlockingDialogDate::firstYearOf(const Options& options) {
    // A `minYear` of 2000 gives 2001, but a date in 1995 moves the start of the wheel back to
    // 1995.
    const int usual = options.minYear + 1;
    return fourDigits(options.dateValue ? std::min(usual, options.dateValue->year) : usual);
}

std::vector<ui::Column> XDisplayBlockingDialogDate::columnsOf(const Options& options) {
    const utilsDate::LocalTime start = options.dateValue.value_or(utilsDate::LocalTime{1980, 6, 15});
    // Without a date, 1980 is raised to the first year, so that the start row is at least 1.
    const int first = firstYearOf(options), year = std::max(fourDigits(start.year), first);
    const DateWheels wheels = dateWheels();
    std::vector<ui::Column> columns(3);
    columns[wheels.month] = {
        .labels = trList("sceneOverlayEditDateFieldMonthList"), .start = start.month, .width = 140};
    columns[wheels.day] = {.labels = numbers(1, 31), .start = start.day, .width = 60};
    // The wheel goes on to the year of the date if that is later than next year.
    columns[wheels.year] = {.labels = numbers(first, std::max(now().year + 1, year)),
                            .start = year - first + 1};
    return columns;
}

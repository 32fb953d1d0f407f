/*
 * Asks for an hour and a minute on two wheels whose labels start at 0, while rows count from 1, so
 * 9 o'clock is row 10 and one is subtracted on the way back.
 */
#include "display/dialogs/wheels/XDisplayBlockingDialogTime.h"

#include "base/tr.h"

using display::WheelDialog;

XDisplayBlockingDialogTime::XDisplayBlockingDialogTime(const Options& options)
    : WheelDialog(
          options, [this] { return getTime(); },
          {{.labels = numbers(0, 23, tr("hourAbbreviation")), .start = options.dateValue->hour + 1},
           {.labels = numbers(0, 59, tr("minuteAbbreviation")), .start = options.dateValue->min + 1}}),
      day_(options.dateValue) {}

utilsDate::LocalTime XDisplayBlockingDialogTime::getTime() const {
    // The seconds are set to 0, whatever `dateValue` had.
    return {day_.year, day_.month, day_.day, row(0) - 1, row(1) - 1, 0};
}

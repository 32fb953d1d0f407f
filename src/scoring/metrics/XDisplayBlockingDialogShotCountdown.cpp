/*
 * Shows a number in a square and replaces it once a second until it reaches zero, when the dialog
 * confirms itself. The constructor builds the square and starts doCountdown(), which then
 * schedules itself through scope_. due_ carries the planned end of each second from one call to
 * the next.
 */
#include "scoring/metrics/XDisplayBlockingDialogShotCountdown.h"

#include <algorithm>

#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "data/signals.h"

XDisplayBlockingDialogShotCountdown::XDisplayBlockingDialogShotCountdown(const Options& options)
    : XDisplayBlockingDialog({.title = options.title,
                              .boxHeight = 210,
                              .showOkButton = false,
                              .showCancelButton = true,
                              .callOnOk = options.callOnOk,
                              .callOnCancel = options.callOnCancel}),
      due_(Clock::ms()) {
    constexpr double side = 84, top = 25;
    const auto square = ui::group();
    const ui::Place middle{side / 2, top + side / 2};
    square->add(ui::box({.at = middle, .size = {side, side}, .corner = 4, .fill = "BLACK"}));
    // Two units smaller on each side, which leaves the black box visible as a frame.
    square->add(ui::box({.at = middle, .size = {side - 4, side - 4}, .corner = 4, .fill = "GRAY"}));
    countDownText_ =
        square->add(ui::text({.at = middle, .font = BoldFontName, .fontSize = 70, .color = "BLACK"}));
    assertContentGroup(square);

    databaseClosing.connect(scope_, [this] { doCancel(); });
    // Comes last, as it writes to countDownText_ at once.
    doCountdown(5);
}

// Each second begins when the last one was due, so that delays do not add up.
void XDisplayBlockingDialogShotCountdown::doCountdown(int seconds) {
    countDownText_->text(std::to_string(seconds));
    notices().playSound(seconds > 0 ? "timeWarning" : SoundName("timeOver"));
    // Zero is still shown and sounded, but it does not last a second.
    if (seconds == 0) return doOK();
    due_ += 1000;
    // If this call comes 30 ms late, the wait is only 970 ms. A delay of more than a second gives
    // no negative wait.
    scope_.after(std::max(0., due_ - Clock::ms()), [=, this] { doCountdown(seconds - 1); });
}

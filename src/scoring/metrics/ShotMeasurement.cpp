/*
 * Chains three dialogs, each opened by the OK of the one before: countdown, stopwatch, rating. The
 * time is passed along in the callbacks, and the caller's function gets it together with the stars
 * at the very end. isRunning_ is true from begin() until then, or until one of the first two is
 * cancelled.
 */
#include "scoring/metrics/ShotMeasurement.h"

#include <cmath>

#include "app/Navigation.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "scoring/metrics/XDisplayBlockingDialogShotCountdown.h"
#include "scoring/metrics/XDisplayBlockingDialogShotGatherer.h"
#include "scoring/metrics/XDisplayBlockingDialogShotStopper.h"

namespace scoring {

void ShotMeasurement::begin(Done done) {
    done_ = std::move(done);
    isRunning_ = true;
    nav().popup<XDisplayBlockingDialogShotCountdown>(scope_,
                                                     {.title = tr("xdQuiver_startShot"),
                                                      .callOnOk = [this] { takeTime(); },
                                                      .callOnCancel = [this] { isRunning_ = false; }});
}

void ShotMeasurement::takeTime() {
    // The clock is read when this callback is made, just before the stopwatch opens. An elapsed
    // 12345.6 ms is rounded to 12346 and passed on as 12.346 seconds.
    const auto stop = [this, start = Clock::ms()] { rate(std::round(Clock::ms() - start) / 1000); };
    nav().popup<XDisplayBlockingDialogShotStopper>(scope_, {.title = tr("xdQuiver_stopOnComplete"),
                                                            .callOnOk = stop,
                                                            .callOnCancel = [this] { isRunning_ = false; }});
}

void ShotMeasurement::rate(double seconds) {
    const auto finish = [this, seconds](int stars) {
        // Cleared first, so that done_ already finds the measurement finished and may begin
        // another.
        isRunning_ = false;
        done_(seconds, stars);
    };
    nav().popup<XDisplayBlockingDialogShotGatherer>(
        scope_, {.title = tr("xdQuiver_archerRateShot"), .callOnOk = finish});
}

}  // namespace scoring

/*
 * Keeps two values that share one caption and one delayed report. A move of either slider stores
 * its value, rewrites the caption with both and replaces the waiting report.
 */
#include "display/sliders/XDisplayDualSlider.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"

using display::CaptionedSliders;
using display::SliderRange;

XDisplayDualSlider::XDisplayDualSlider(const Options& options)
    : CaptionedSliders(options.box, {.width = options.maxWidth}), title_(tr(*options.titleLangKey)) {
    for (const int slider : {0, 1}) {
        const SliderRange range = options.ranges[slider];
        // Comes before `addSlider`, which takes its start from `values_`, already limited to the
        // range.
        showValue(slider, range.limited(options.initialValues[slider]));
        const auto moved = [this, slider, range, report = options.onChangeCallback](double position) {
            showValue(slider, range.valueAt(position));
            // The pair is copied at the move. As a later move of either slider replaces this
            // report, the one that runs holds the latest of both.
            if (report) reportSoon([report, values = values_] { report(values[0], values[1]); });
        };
        addSlider(10 + 30 * slider, range, values_[slider], moved);
    }
}

void XDisplayDualSlider::showValue(int slider, double value) {
    values_[slider] = value;
    setCaption(fillMarkers(title_, {shownNumber(values_[0]), shownNumber(values_[1])}));
}

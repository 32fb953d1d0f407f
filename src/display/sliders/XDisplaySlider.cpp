/*
 * Joins one slider to a title that carries its value. Each move updates the value and the caption
 * at once, and the owner's callback hears of it after the pause.
 */
#include "display/sliders/XDisplaySlider.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"

using display::CaptionedSliders;
using display::SliderRange;

XDisplaySlider::XDisplaySlider(const Options& options)
    : CaptionedSliders(options.box, {.width = options.maxWidth}), title_(options.title) {
    const SliderRange range{options.minValue, options.maxValue, options.isInteger};
    // Limits the initial value first, because the slider below starts from `currentValue_`.
    showValue(range.limited(options.initialValue));
    const auto moved = [this, range, report = options.onChangeCallback](double position) {
        // `getCurrentValue` therefore gives the new value even while the report still waits.
        showValue(range.valueAt(position));
        if (report) reportSoon([report, value = currentValue_] { report(value); });
    };
    addSlider(15 + options.sliderOffsetY, range, currentValue_, moved);
}

void XDisplaySlider::showValue(double value) {
    currentValue_ = value;
    setCaption(tr("labelAndValue", title_, shownNumber(value)));
}

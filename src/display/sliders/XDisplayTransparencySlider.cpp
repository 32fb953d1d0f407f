/*
 * Turns the position of one slider into an alpha and reports it after a short pause; the caption
 * stays fixed.
 */
#include "display/sliders/XDisplayTransparencySlider.h"

#include <algorithm>

using display::CaptionedSliders;

XDisplayTransparencySlider::XDisplayTransparencySlider(const Options& options)
    : CaptionedSliders(options.box, {.left = -100, .width = 200, .reportDelayMs = 100}) {
    setCaption(options.title);
    // The default range runs from 0 to 1, so an initial alpha of 0.5 stands at position 50.
    addSlider(8, {}, options.initialValue, [this, report = *options.onTransparencyChange](double position) {
        // Position 40 gives 0.4, but position 3 gives 0.05 and not 0.03.
        reportSoon([report, position] { report(std::max(position / 100, .05)); });
    });
}

/*
 * Places sliders and a caption for the derived classes and holds back their reports. A move
 * reaches the derived class at once as a position, which it turns into a value and a caption; it
 * then passes its report to `reportSoon`, which waits for a pause. One timer serves all the
 * sliders of an object.
 */
#include "display/sliders/CaptionedSliders.h"

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "platform/widgets.h"

namespace display {

CaptionedSliders::CaptionedSliders(Box box, Plan plan) : XDisplayItem(std::move(box)), plan_(plan) {
    caption_ = add(ui::text({.at = {plan.left + plan.width / 2, 0, ui::Top},
                             .font = BoldFontName,
                             .fontSize = 14,
                             .align = ui::Align::Centre,
                             .color = "BLACK"}));
}

// `value` is in the units of the range, but `moved` gets a position from 0 to 100, so the caller
// converts it back with `range.valueAt`.
void CaptionedSliders::addSlider(double top, const SliderRange& range, double value,
                                 std::function<void(double)> moved) {
    add(ui::slider({.at = {plan_.left, top, ui::TopLeft},
                    .length = plan_.width,
                    .value = range.positionOf(value),
                    .steps = range.steps(),
                    .onMove = std::move(moved)}));
}

void CaptionedSliders::setCaption(const std::string& text) {
    caption_->text(oneLine(text));
    squeeze(*caption_, plan_.width);
}

void CaptionedSliders::reportSoon(std::function<void()> report) {
    // Each move starts the wait anew: with a delay of 500, moves at 0 and 300 ms give one report,
    // at 800 ms.
    scope_.cancel(report_);
    report_ = scope_.after(plan_.reportDelayMs, std::move(report));
}

}  // namespace display

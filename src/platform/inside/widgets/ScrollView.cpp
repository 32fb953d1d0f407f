/*
 * Gives the public scroll view its behaviour by wrapping a ScrollWindow and passing each call on
 * to it. The group around the window carries the place, so the window itself sits at its corner.
 */
#include "platform/inside/widgets/ScrollWindow.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

ScrollView::ScrollView(ScrollOptions options) {
    // Place and size are copied out before `options` is moved into the window.
    const Place at = options.at;
    const Size size = options.size;
    window_ =
        parts::addContent(*this, at, size).add(std::make_shared<ScrollWindow>(std::move(options), Point{}));
}

ScrollView::~ScrollView() = default;

Group& ScrollView::content() {
    return window_->content();
}
double ScrollView::offset() const {
    return window_->offset();
}
void ScrollView::scrollTo(double offset, double ms) {
    window_->scrollTo(offset, ms);
}

std::shared_ptr<ScrollView> scrollView(ScrollOptions options) {
    return std::make_shared<ScrollView>(std::move(options));
}

}  // namespace ui

/*
 * Fades the pop-up in, and out again before it is removed.
 */
#include "XDCommon/media/PictureView.h"

#include <utility>

#include "platform/transitions.h"

namespace toolkit {

PictureView::PictureView(ui::Paint veil, std::function<void()> onDismiss)
    : Modal({}, veil), onDismiss_(std::move(onDismiss)) {
    constexpr double faintest = .001;  // at 0 it would let touches through
    ui::from(scope_, *this, {.alpha = faintest, .ms = 500});
}

void PictureView::close() {
    // A second touch during the fade must not start it again or repeat `onDismiss_`.
    if (std::exchange(isClosing_, true)) return;
    ui::to(scope_, *this, {.alpha = 0, .ms = 500, .done = [this] { remove(); }});
    if (onDismiss_) onDismiss_();
}

}  // namespace toolkit

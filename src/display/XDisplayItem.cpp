/*
 * Fades an item through its alpha, with one timer for both directions, so a new fade replaces the
 * one before.
 */
#include "display/XDisplayItem.h"

#include "platform/transitions.h"

void XDisplayItem::hideDisplayItem(double ms, double delay, std::function<void()> done) {
    const auto hide = [this, done = std::move(done)] {
        showUnnoticed(false);
        if (done) done();
    };
    // Already hidden: no fade and no delay, `done` runs before this returns.
    if (!visible()) return hide();
    scope_.cancel(fade_);
    fade_ = ui::to(scope_, *this, {.alpha = 0, .ms = ms, .delay = delay, .done = hide});
}

void XDisplayItem::showDisplayItem(double ms, double delay, std::function<void()> done) {
    scope_.cancel(fade_);
    // An item caught while fading out continues from its present alpha.
    if (!visible()) set(ui::Prop::Alpha, 0);
    showUnnoticed(true);
    fade_ = ui::to(scope_, *this, {.alpha = 1, .ms = ms, .delay = delay, .done = std::move(done)});
}

/*
 * Draws a slot from a tinted ring, a tinted centre and a text. State, text and selection are set
 * independently of each other; selection is shown by a fade that restarts itself until it is
 * cancelled.
 */
#include "scoring/quiver/XDisplayShotSlot.h"

#include "app/look/fonts.h"
#include "scoring/pop.h"

namespace {

constexpr double shotSlotAlpha = .9;
constexpr ui::Size slotSize{XDisplayShotSlot::side, XDisplayShotSlot::side};

}  // namespace

XDisplayShotSlot::XDisplayShotSlot() {
    ring_ = add(ui::image({.file = {"facePlotting/shotSlotRing.png"}, .size = slotSize}));
    centre_ = add(ui::image({.file = {"facePlotting/shotSlotCenter.png"}, .size = slotSize}));
    text_ = add(ui::text({.font = BoldFontName, .fontSize = 20, .color = "BLACK"}));
    text_->overlapsOnPurpose = true;  // two digits reach the ring
    setState(State::ForMovement);
    setSelected(false);
}

void XDisplayShotSlot::setState(State state) {
    // The order has to follow that of State, whose value is the index.
    const ui::Paint centres[] = {{"GREEN", .5}, "WHITE", "YELLOW"};
    ring_->fill(state == State::ForMovement ? "GREEN" : ui::Color("YELLOW"));
    centre_->fill(centres[int(state)]);
}

void XDisplayShotSlot::setSlotText(const std::string& text) {
    // The same text again must not replay the pop.
    if (text == text_->text()) return;
    text_->text(text);
    if (!text.empty()) pop(scope_, *text_, 2.5, 1000);
}

void XDisplayShotSlot::setSelected(bool isSelected) {
    // A running fade has to end before the alpha is reset, or it would go on changing it.
    scope_.cancel(blink_);
    set(ui::Prop::Alpha, shotSlotAlpha);
    if (isSelected) blink(true);
}

void XDisplayShotSlot::blink(bool isFadingOut) {
    blink_ = ui::to(scope_, *this,
                    {.alpha = isFadingOut ? .1 : 1, .ms = 250, .done = [=, this] { blink(!isFadingOut); }});
}

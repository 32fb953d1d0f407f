/*
 * Shows an image that opens a pop-up when it is released, with an optional count on top. The
 * options hold a function and not finished pop-up options, so these are made anew at each opening.
 * The tab keeps only a weak reference to the pop-up, and `openPopup` tells whether it is still on
 * the screen.
 */
#include "display/quickTabs/XDQuickTab.h"

#include "app/Navigation.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "platform/press.h"
#include "platform/shapes.h"
#include "platform/transitions.h"

XDQuickTab::XDQuickTab(Options options) : XD(Box{.neverAnimate = true}), popup_(*options.popup) {
    changeImage(options.imagePath);
    const auto show = [this](ui::Press::State state) {
        thumb_->fill(state == ui::Press::Held ? "GREEN" : ui::Color("WHITE"));
    };
    ui::onRelease(*this, [this] { activate(); }, {ui::Press::Sideways, show});
}

void XDQuickTab::changeImage(const std::string& imagePath) {
    if (thumb_) thumb_->remove();
    thumb_ = add(ui::image({.file = {imagePath}, .at = {0, 0, ui::TopLeft}, .size = {{width, height}}}));
    thumb_->set(ui::Prop::Alpha, .9);
    thumb_->name = imagePath;
    // The new image was added last and would cover the count.
    if (badge_) badge_->toFront();
}

void XDQuickTab::updateCount(int count) {
    // The badge is made anew at each call, so it shrinks into place even if the count is the same.
    // Zero leaves no badge.
    if (badge_) std::exchange(badge_, nullptr)->remove();
    if (count == 0) return;
    const ui::Place inBubble{width / 2 + 1, height / 2 - 1.5};  // which has its point below
    badge_ = add(ui::text({.text = std::to_string(count),
                           .at = inBubble,
                           .font = BoldFontName,
                           .fontSize = 9,
                           .color = "BLACK"}));
    badge_->overlapsOnPurpose = true;
    ui::from(scope_, *badge_, {.xScale = 3, .yScale = 3, .ms = 500, .delay = 500});
}

void XDQuickTab::activate() {
    // A second pop-up would replace the first in `blocker_`, and `deactivate` could no longer find
    // that one.
    if (openPopup()) return refuse();
    notices().playSound("click");
    blocker_ = nav().popup<XDBlockingPopup>(scope_, popup_());
}

bool XDQuickTab::deactivate() {
    const auto popup = openPopup();
    if (popup) popup->exitWithAllInside();
    return popup != nullptr;
}

Ptr<XDBlockingPopup> XDQuickTab::openPopup() const {
    const auto popup = blocker_.lock();
    // A closed pop-up may still be held by someone, so `lock` alone does not prove that it is
    // open. Without a parent it counts as closed.
    return popup && popup->parent() ? popup : nullptr;
}

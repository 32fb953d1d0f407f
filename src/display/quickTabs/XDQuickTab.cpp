#include "display/quickTabs/XDQuickTab.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "platform/shapes.h"

XDQuickTab::XDQuickTab(Options options) : XD(Box{.neverAnimate = true}), popup_(*options.popup) {
    changeImage(options.imagePath);
    onTouch([this](const ui::Touch& touch) { return handleTouch(touch); });
    onTap([](const ui::Tap&) { return true; });
}

void XDQuickTab::changeImage(const std::string& imagePath) {
    if (thumb_) thumb_->remove();
    thumb_ = add(ui::image({.file = {imagePath}, .at = {0, 0, ui::TopLeft}, .size = {{width, height}}}));
    thumb_->set(ui::Prop::Alpha, .9);
}

bool XDQuickTab::handleTouch(const ui::Touch& touch) {
    if (!touch.beganHere) return false;
    if (touch.phase == ui::Phase::Began) {
        takeFocus();
        thumb_->fill("GREEN");
    } else if (touch.phase != ui::Phase::Moved) {
        releaseFocus();
        thumb_->fill("WHITE");
        activate();
    }
    return true;
}

void XDQuickTab::activate() {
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
    return popup && popup->parent() ? popup : nullptr;
}

/*
 * Adds the optional controls of a pop-up and brings all its ways of closing together in `exit`.
 * The OK button, the close icon, the back key and a background touch each end there, after their
 * own callback if they have one. `exit` runs the exit callback once and then removes the pop-up.
 */
#include "XDCommon/popups/XDBlocking.h"

#include <utility>

#include "XDCommon/buttons/XDMenuButton.h"
#include "app/look/covers.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "platform/screen.h"
#include "platform/widgets.h"

XDBlocking::XDBlocking(Options options)
    : Modal(options.box, {options.color, options.alpha}), options_(std::move(options)) {
    // `options` has been moved from by now, so only `options_` may be read here.
    if (options_.callOnOk)
        okButton_ = addBottomButton(tr("ok"), "BUTTON_BGCOLOR_DGREEN", [this] { submit(); });
    if (options_.onCloseCallback) addCloseIcon();
}

void XDBlocking::exit() {
    // The flag is set before the callback runs, so a callback that closes the pop-up again returns
    // here at once.
    if (std::exchange(hasExited_, true)) return;
    // It also holds a shared pointer, which keeps the pop-up alive while its own callback runs.
    struct Leaving {  // removes the pop-up even if the callback throws
        ui::NodeRef popup;
        ~Leaving() { popup->remove(); }
    } const leaving{shared_from_this()};
    if (const auto exitCallback = std::exchange(options_.exitCallback, {})) exitCallback();
}

// A moment later, or the tap of this touch would reach what lies beneath.
void XDBlocking::backgroundTouchEnded() {
    // The timer belongs to `scope_`, as the lambda uses `this`.
    if (options_.exitOnBackgroundTouch) scope_.after(10, [this] { exit(); });
}

void XDBlocking::submit() {
    if (!canSubmit()) return refuse();
    // The callback comes before the closing: if it throws, the pop-up stays open.
    options_.callOnOk();
    exit();
}

ui::NodeRef XDBlocking::addBottomButton(const std::string& title, ui::Color color,
                                        std::function<void()> action) {
    const auto button = appendItem<XDMenuButton>({.buttonTitle = title,
                                                  .releaseAction = action,
                                                  .size = XDMenuButton::isMini,
                                                  .backgroundColor = color});
    const ui::Size size = button->measure();
    button->moveTo(screenCentre().x - size.w / 2, ui::screen().top + ui::screen().height - size.h);
    return button;
}

void XDBlocking::addCloseIcon() {
    constexpr double bounceMs = 100;
    const auto close = [this] {
        options_.onCloseCallback();
        exit();
    };
    const ui::Area screen = ui::screen();
    closeIcon_ = add(ui::button({.at = {screen.left + screen.width - 42, screen.top + 6, ui::TopLeft},
                                 .size = {36, 36},
                                 .image = {"icons/close.png"},
                                 .onRelease = [this, close](ui::Node&) { scope_.after(bounceMs, close); }}));
    closeIcon_->name = "CLOSE";
    closeIcon_->hint = tr("button_close");
}

void XDBlocking::updatePositions(bool) {
    // Content added after the constructor would otherwise cover these controls. Either may be
    // null.
    for (const ui::NodeRef& control : {okButton_, closeIcon_})
        if (control) control->toFront();
}

void closePopup(ui::Node& content) {
    // The search begins with the node itself and stops at the nearest pop-up, so an outer one
    // stays open.
    for (ui::Node* at = &content; at; at = at->parent())
        if (auto* const popup = dynamic_cast<XDBlocking*>(at)) return popup->exit();
}

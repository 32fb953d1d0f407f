/*
 * Builds a framed panel with a header and places the component from `contentBuilder` under it.
 * Touching the background does not close it; the header's back button does, by way of
 * `app::leave`. The handlers for submit and exit get the pop-up itself, so they can reach its
 * content. `exitWithAllInside` takes down the windows above it first, then what is open inside,
 * then the pop-up.
 */
#include "display/popups/XDBlockingPopup.h"

#include "app/Form.h"
#include "app/LifeCycle.h"
#include "app/Navigation.h"
#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "base/Error.h"
#include "data/signals.h"
#include "display/panels/XDSceneHeader.h"
#include "platform/screen.h"

XDBlockingPopup::XDBlockingPopup(const Options& options)
    : XDBlocking({.alpha = .6,
                  .exitOnBackgroundTouch = false,
                  .callOnOk = options.callOnOk,
                  .onCloseCallback = options.onCloseCallback,
                  .exitCallback = [this, exit = options.exitCallback] { exit(*this); }}) {
    if (options.dontExitOnMenuSuspend) scope_.keep(lifeCycle().gDontExitOnMenuSuspend());
    const ui::Size panel{screenSize().w - 2 * options.padding, screenSize().h - 2 * options.padding};
    add(ui::box({.at = screenCentre(),
                 .size = panel,
                 .corner = 5,
                 .fill = appColors::popupGradient,
                 .line = appColors::popupGradient,
                 .lineWidth = 3}));
    addHeader(options, panel.w);
    if (!options.contentBuilder) return;
    const double lower = options.subtitle.empty() ? 0 : options.padding;  // or it would cover the subtitle
    // With a padding of 5 on a screen 700 high, the panel is 690 high and the content reaches from
    // 48 to 691, so it gets 643. With a subtitle it begins at 53 and gets 638.
    const double top = XDSceneHeader::contentTop + lower, bottom = options.padding + panel.h - 4;
    content_ = options.contentBuilder(panel.w + options.contentWidthAdjustment, bottom - top);
    appendItem(content_, {.x = ui::screen().left + options.padding, .y = ui::screen().top + top});
}

void XDBlockingPopup::addHeader(const Options& options, double width) {
    XDSceneHeader::Options header{.maxWidth = width,
                                  .title = options.title,
                                  .subTitleText = options.subtitle,
                                  .titleImage = options.titleImage,
                                  .backCallback = [this] { app::leave(*this, [this] { doGoBack(); }); },
                                  .isCornerTaken = bool(options.onCloseCallback)};
    if (options.submitCallback)
        header.submitCallback = [this, submit = options.submitCallback] { submit(*this); };
    if (options.userUUID) header.profileCallback = XDProfileButton::DEFAULT;
    const Slot corner{.x = ui::screen().left + options.padding, .y = ui::screen().top + options.padding};
    XDSceneHeader& shown = *appendItem<XDSceneHeader>(header, corner);
    shown.setArcherUUID(options.userUUID);
    // `shown` is a plain reference: the header must stay a child of the pop-up as long as this
    // connection lasts.
    recordChanged.connect(scope_, [&shown, user = options.userUUID](const RecordChange& change) {
        // Without a user the optional is empty and equals no uuid, so nothing happens.
        if (change.uuid == user) shown.setArcherUUID(user);  // the picture may have changed
    });
}

void XDBlockingPopup::exitWithAllInside() {
    // Keeps the pop-up alive until the end of this method, even if closing things releases it
    // elsewhere.
    const ui::NodeRef self = shared_from_this();
    // Works on a copy of the list, since closing windows changes the original. With children menu,
    // this, A and B, it closes B, then A, and stops here. Without a parent the list holds only
    // this one, and the loop does not run.
    for (auto windows = parent() ? parent()->children() : std::vector{self}; windows.back() != self;
         windows.pop_back()) {
        const ui::NodeRef& window = windows.back();
        if (auto* const modal = dynamic_cast<Modal*>(window.get())) modal->doGoBack();
        window->remove();  // even if it refuses to close: whoever opened it is going, too
    }
    constexpr int deepest = 8;  // the content may take the key for ever
    // Each pass lets the back key close one layer. It stops when nothing takes the key, or when
    // the key has closed the pop-up itself and `parent()` is null.
    for (int step = 0; step < deepest && parent() && handleBackKeyReleased(); ++step) continue;
    exit();
}

void XDBlockingPopup::doGoHome() {
    exitWithAllInside();
    goHome();
}

Component& XDBlockingPopup::anyContent() const {
    // Without a `contentBuilder` there is no content. Content of another class gets past this
    // check and throws `std::bad_cast` in `content()`.
    if (!content_) throw Error("The content of a pop-up that has none was asked for");
    return *content_;
}

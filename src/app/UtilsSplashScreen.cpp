/*
 * Shows one cover for as many holders as ask for it. The first call of `showSplashScreen` builds
 * the cover, later ones share its `Hold`, and the release of the last copy takes it down. The
 * object itself keeps only a weak reference, which is also how it knows whether the cover is
 * shown.
 */
#include "app/UtilsSplashScreen.h"

#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "platform/screen.h"
#include "platform/sys.h"

// A `Hold` can still be out when this object ends, so the cover is taken down here and does not
// wait for its release.
UtilsSplashScreen::~UtilsSplashScreen() {
    if (isShown()) uncover();
}

Hold UtilsSplashScreen::showSplashScreen(const std::string& textMessage, bool isWarning) {
    Hold held = held_.lock();
    if (!held) {
        cover();
        // This pointer owns no memory: its deleter only uncovers. The cover must be returned as
        // `held`, since `held_` alone would let it expire at once.
        held_ = held = Hold(this, scope_.guard([this](void*) { uncover(); }));
    }
    // This comes after `cover()` and the setting of `held_`, because `setTextMessage` needs both
    // the message group and a live hold.
    if (!textMessage.empty()) setTextMessage(textMessage, isWarning);
    return held;
}

void UtilsSplashScreen::setTextMessage(const std::string& textMessage, bool isWarning) {
    // Without a cover `message_` is null.
    if (!isShown()) return;
    message_->clear();
    if (textMessage.empty()) return;
    // The text is measured first, so that the box can be 10 wider and higher. The box is added
    // before it, to lie beneath.
    const auto text = ui::text({.text = textMessage,
                                .at = screenCentre(),
                                .font = BoldFontName,
                                .fontSize = 18,
                                .width = screenSize().w - 20,
                                .color = "WHITE"});
    message_->add(ui::box({.at = screenCentre(),
                           .size = {text->size().w + 10, text->size().h + 10},
                           .fill = {isWarning ? "RED_DARK" : ui::Color("BLACK"), .8},
                           .line = "GRAY",
                           .lineWidth = 1}));
    message_->add(text);
}

void UtilsSplashScreen::cover() {
    awake_ = sys::keepAwake();
    view_ = ui::layer(ui::Layer::Splash).add(ui::group());
    view_->name = "SPLASH";
    consumeTouches(*view_->add(screenCover("BLACK")));
    view_->add(screenPicture("splash/Splash.jpg"));
    message_ = view_->add(ui::group());
}

void UtilsSplashScreen::uncover() {
    awake_.reset();
    view_->remove();
    view_ = message_ = nullptr;
}

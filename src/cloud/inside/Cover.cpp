/*
 * Keeps the splash screen up for as long as the object lives, with at most one progress bar over
 * it.
 */
#include "cloud/inside/Cover.h"

#include "app/UtilsSplashScreen.h"
#include "app/look/covers.h"
#include "platform/screen.h"

namespace cloud {

namespace {

constexpr double barAboveCentre = 95;  // where the picture behind it is plain

}  // namespace

Cover::Cover(const std::string& text, bool isWarning) : splash_(splash().showSplashScreen(text, isWarning)) {}

Cover::~Cover() {
    if (progress_) progress_->remove();
}

void Cover::count(const std::string& langKey, int maxValue) {
    // Replaces the bar of an earlier call. Before the first call progress_ is null, so progress()
    // must not be used yet.
    if (progress_) progress_->remove();
    progress_ = std::make_shared<XDisplayProgress>(
        XDisplayProgress::Options{.langKey = langKey, .maxValue = maxValue});
    progress_->moveTo(0, screenCentre().y - barAboveCentre);
    ui::layer(ui::Layer::Splash).add(progress_);
}

}  // namespace cloud

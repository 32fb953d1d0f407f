#include "app/inside/ScreenLife.h"

#include "base/Loop.h"

namespace app {

ScreenLife::ScreenLife(std::unique_ptr<AnyScreen> screen) : screen_(std::move(screen)) {
    view = screen_->view;
}

ScreenLife::~ScreenLife() {
    end();
}

void ScreenLife::open(const Fill& fill, Fill again) {
    // A scene may be opened while it shows. That showing must end before the new one is built, or it would
    // clean up what is new.
    didHide();
    try {
        fill(*screen_);
    } catch (...) {
        screen_->scope_.clear();  // opening has failed, so no `willHide` follows that would clear it
        throw;
    }
    screen_->state_ = State::Opened;
    again_ = std::move(again);
}

// If the next scene fails to open, this one stays and is opened anew, as its showing has ended. A `didShow`
// that has failed is not repeated: it may be what opens that next scene.
void ScreenLife::didShow() {
    const bool stays = screen_->state_ != State::Opened;
    const bool isOpen = !stays || loop().attempt([this] { open(again_, again_); });
    screen_->state_ = State::Entered;
    if (!isOpen || (stays && hasFailedToShow_)) return;
    hasFailedToShow_ = !loop().attempt([this] { screen_->didShow(); });
}

void ScreenLife::willHide() {
    screen_->state_ = State::Leaving;
    loop().attempt([this] { screen_->willHide(); });
    screen_->scope_.clear();
}

void ScreenLife::didHide() {
    if (screen_->state_ != State::Leaving) return;
    screen_->state_ = State::Hidden;
    screen_->didHide();
    screen_->cleanUp.doOnExit();
}

bool ScreenLife::handleBackKeyReleased() {
    return screen_->handleBackKeyReleased();
}

void ScreenLife::end() {
    if (!screen_) return;
    loop().attempt([this] { screen_->cleanUp.doOnDestroy(); });
    screen_->scope_.clear();
    screen_->whileKept_.clear();
    view->remove();
    screen_.reset();
}

}  // namespace app

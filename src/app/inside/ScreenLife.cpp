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
    didHide();  // when it follows itself: later, the old showing would clean up what the new one has built
    try {
        fill(*screen_);
    } catch (...) {
        screen_->scope_.clear();  // no `willHide` will come
        throw;
    }
    screen_->state_ = State::Opened;
    again_ = std::move(again);
}

// A scene that stays has ended its showing already, and gets a new one. If it leaves as soon as it shows, it
// must not try that for ever.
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

#include "app/inside/ScreenLife.h"

#include "base/Loop.h"

ScreenLife::ScreenLife(std::unique_ptr<AnyScreen> screen) : screen_(std::move(screen)) {
    view = screen_->view;
}

ScreenLife::~ScreenLife() {
    end();
}

void ScreenLife::open(const std::function<void(AnyScreen&)>& fill) {
    didHide();  // when it follows itself: later, the old showing would clean up what the new one has built
    try {
        fill(*screen_);
    } catch (...) {
        screen_->scope_.clear();  // no `willHide` will come
        throw;
    }
    screen_->state_ = State::Opened;
}

void ScreenLife::didShow() {
    screen_->state_ = State::Entered;
    screen_->didShow();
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

#pragma once

#include <memory>
#include <string>

#include "base/Present.h"
#include "base/Scope.h"
#include "platform/Group.h"

// Covers the app, takes every touch and keeps the screen lit during work that must not be interrupted.
// Several may want it at once: it stays while any of them holds it.
class UtilsSplashScreen : public Present<UtilsSplashScreen> {
public:
    UtilsSplashScreen() = default;
    ~UtilsSplashScreen();

    // Without a text the old one stays.
    [[nodiscard]] Hold showSplashScreen(const std::string& textMessage = {}, bool isWarning = false);
    void setTextMessage(const std::string& textMessage = {}, bool isWarning = false);  // no text: no box
    bool isShown() const { return !held_.expired(); }

private:
    void cover();
    void uncover();

    std::weak_ptr<void> held_;
    Hold awake_;
    std::shared_ptr<ui::Group> view_, message_;
    Scope scope_;
};

inline UtilsSplashScreen& splash() {
    return UtilsSplashScreen::get();
}

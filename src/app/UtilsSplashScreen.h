#pragma once

#include <memory>
#include <string>

#include "base/Present.h"
#include "platform/Group.h"

// Covers the app, takes every touch and keeps the screen lit during work that must not be interrupted.
// Several may want it at once: it goes when each show has had its hide.
class UtilsSplashScreen : public Present<UtilsSplashScreen> {
public:
    UtilsSplashScreen() = default;
    ~UtilsSplashScreen();

    void showSplashScreen(const std::string& textMessage = {},
                          bool isWarning = false);  // no text: the old stays
    void hideSplashScreen();
    void setTextMessage(const std::string& textMessage = {}, bool isWarning = false);  // no text: no box
    bool isShown() const { return shows_ > 0; }

private:
    void cover();
    void uncover();

    int shows_ = 0;
    std::shared_ptr<ui::Group> view_, message_;
};

inline UtilsSplashScreen& splash() {
    return UtilsSplashScreen::get();
}

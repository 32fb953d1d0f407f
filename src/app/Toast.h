#pragma once

#include <string>

#include "platform/Group.h"

namespace app {

// A few words near the top of the screen, or on the title of a header, where they cover no control. They fade
// by themselves, or go at a touch.
class Toast final : public ui::Group {
public:
    struct Options {
        std::string message{};
        int delay = 500;  // milliseconds until it begins to fade
        bool isWarning = false;
        double yOffset = 0;
        bool isOnTitle = false;
    };
    explicit Toast(const Options&);
};

}  // namespace app

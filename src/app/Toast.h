#pragma once

#include <string>

#include "platform/Group.h"

namespace app {

// A few words near the top of the screen, where they cover no title and no control. They fade by themselves,
// or go at a touch.
class Toast final : public ui::Group {
public:
    struct Options {
        std::string message{};
        int delay = 500;  // milliseconds until it begins to fade, at least; a long text has the time it needs
        bool isWarning = false;
    };
    explicit Toast(const Options&);

private:
    void arrange() override;
};

}  // namespace app

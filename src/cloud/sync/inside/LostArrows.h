#pragma once

#include <map>
#include <string>
#include <string_view>

#include "base/Uuid.h"

namespace cloud {

// Arrows that the service never had, and that go with what was deleted on another device.
class LostArrows {
public:
    void note(std::string_view table, const Uuid& deleted);  // before it is deleted here
    std::string text() const;                                // a line for each event; empty: there are none

private:
    struct Loss {
        std::string event;
        int arrows = 0;
        bool isWhole = false;  // the whole event is gone
    };
    std::map<Uuid, Loss> byEvent_;
};

}  // namespace cloud

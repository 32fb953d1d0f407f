#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/sys.h"

namespace sys {

// What `sys.h` keeps in one run: alerts in line, the activity indicator, open calls, sound channels.
class Outside : public Present<Outside> {
public:
    Outside();
    ~Outside();

    struct Alert {
        std::string title, text;
        std::vector<std::string> buttons;
        std::function<void(int button)> answer;
    };
    const Alert* alert() const;  // the one that waits for its answer; nullptr: none
    bool isBusy() const;
    int openCalls() const;  // requests without a reply

    struct Inside;
    Inside& inside() { return *inside_; }

private:
    std::unique_ptr<Inside> inside_;
};

}  // namespace sys

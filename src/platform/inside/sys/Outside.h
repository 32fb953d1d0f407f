#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/sys.h"

namespace sys {

// What `sys.h` needs to remember in a run: the queue of alerts, the activity indicator, open calls, sound
// channels.
class Outside : public Present<Outside> {
public:
    Outside();
    ~Outside();

    struct Alert {
        std::string title, text;
        std::vector<std::string> buttons;
        std::function<void(int button)> answer;
        int refusal = 2;  // the button of Escape: "No", "Not yet"
        int usual = 1;    // the button of Return
    };
    void show(Scope& owner, Alert);
    const Alert* alert() const;  // the one that waits for its answer; nullptr: none
    void answer(int button);     // to that one

    Hold busy();
    void dropBusy();
    bool isBusy() const;

    Hold keepAwake();

    Call http(Scope& owner, Request, std::function<void(const Reply&)>);
    void cancel(Call);
    int openCalls() const;  // requests without a reply

    std::optional<int> play(const std::string& sound, double volume, bool loop);
    void stop(int channel);

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

// The scheme of an address, in lower case: phones like to write "Http://".
std::string schemeOf(std::string address);

}  // namespace sys

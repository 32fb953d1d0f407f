#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/Scope.h"
#include "cloud/inside/Cover.h"
#include "cloud/requests.h"

namespace cloud {

// What the service has sent cannot be meant so. The text is for the system log.
struct Senseless {
    std::string text;
};

// A record of the service, unless the archer has deleted it meanwhile, or has changed the very version that
// comes again: the service is yet to hear of that. A newer one replaces the archer's change, who is told.
// false: it is refused.
bool storeUnlessOurs(std::string_view table, const Json& record);

// A chain of requests, each after the reply to the one before. Whatever it shows and waits for goes when it
// ends, also when the client stops or the device is disconnected: then silently.
class Exchange : public std::enable_shared_from_this<Exchange> {
public:
    virtual ~Exchange();
    bool isOver() const { return isOver_; }

protected:
    Exchange();

    // Nothing of a reply counts when `take` throws: its transaction is undone, and the service, which hears
    // no more, sends the same again in the next exchange. false: not sent, and the archer has been told.
    bool ask(const Request&, const Sent&, std::function<void(const Json& reply)> take);
    void attempt(const std::function<void()>& step);  // the same for a step that no reply begins
    virtual void failed(const Json* refusal);         // in place of a `take`; it ends the exchange

    void cover(const std::string& text, const std::string& progressKey, int maxValue);
    void say(const std::string& text);
    XDisplayProgress* progress() {  // nullptr: it works behind the screen
        return cover_ ? &cover_->progress() : nullptr;
    }

    void countRefusals(int records) { refusals_ += records; }
    bool tellOfRefusals() const;  // false: there were none

    void end();

    Scope scope_;

private:
    const Hold ending_;
    std::optional<Cover> cover_;
    std::string said_;
    int refusals_ = 0;
    bool isOver_ = false;
};

}  // namespace cloud

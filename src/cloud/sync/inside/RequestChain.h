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

// Thrown when a reply of the service makes no sense. The text is for the system log.
struct BadReply {
    std::string text;
};

// Stores a record of the service, unless the archer has deleted it here, or has changed this very version,
// which is still to be sent. A newer version replaces the archer's change, and a toast says so. false: the
// database has refused it.
bool storeUnlessOurs(std::string_view table, const Json& record);

// A chain of requests, each sent after the reply to the one before. It ends silently when the client stops or
// the device is disconnected. Its cover and its timers end with it.
class RequestChain : public std::enable_shared_from_this<RequestChain> {
public:
    virtual ~RequestChain();
    bool isOver() const { return isOver_; }

protected:
    RequestChain();

    // When `take` throws, its transaction is undone. The reply is then not acknowledged, so the service sends
    // the same again next time. false: not sent, and the archer was told.
    bool ask(const Request&, const Payload&, std::function<void(const Json& reply)> take);
    void attempt(const std::function<void()>& step);  // the same for a step that no reply has started
    virtual void failed(const Json* refusal);         // instead of `take`; ends the chain

    void cover(const std::string& text, const std::string& progressKey, int maxValue);
    void say(const std::string& text);
    XDisplayProgress* progress() {  // nullptr: it works in the background
        return cover_ ? &cover_->progress() : nullptr;
    }

    void countRefusals(int records) { refusals_ += records; }
    bool reportRefusals() const;  // false: there were none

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

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/Scope.h"
#include "base/basics.h"
#include "cloud/requests.h"

class XDisplayProgress;

namespace cloud {

// What the service has sent cannot be meant so. The text is for the system log.
struct Senseless {
    std::string text;
};

// A chain of requests, each after the reply to the one before. Whatever it shows and waits for goes when it
// ends, also when the database closes or the device is disconnected: then silently.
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

    // The splash keeps fingers off, and a bar tells how far it is.
    void cover(const std::string& text, const std::string& progressKey);
    void say(const std::string& text);
    XDisplayProgress* progress() const { return progress_.get(); }  // nullptr: it works behind the screen

    void countRefusals(int records) { refusals_ += records; }
    bool tellOfRefusals() const;  // false: there were none

    void end();

    Scope scope_;

private:
    Hold splash_;
    std::string said_;
    Ptr<XDisplayProgress> progress_;
    int refusals_ = 0;
    bool isOver_ = false;
};

}  // namespace cloud

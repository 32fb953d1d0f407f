#pragma once

#include <functional>
#include <memory>

#include "platform/inside/net/Net.h"

namespace sys {

// Requests over the network. A reply without a status, and one that broke off, is a network error; a call
// that is cancelled never answers.
class Http {  // its destructor cancels all open calls
public:
    void send(Call, const Request&, std::function<void(const Reply&)>);
    void cancel(Call);

private:
    std::unique_ptr<platform::Net::Exchanges> exchanges_;  // made with the first request
};

}  // namespace sys

#pragma once

#include <functional>
#include <memory>

#include "platform/sys.h"

namespace sys {

// Requests over the network. A reply without a status, and one that broke off, is a network error; a call
// that is cancelled never answers.
class Http {
public:
    Http();
    ~Http();  // cancels what is open

    void send(Call, const Request&, std::function<void(const Reply&)>);
    void cancel(Call);

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace sys

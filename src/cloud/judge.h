#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>

#include "base/json.h"
#include "cloud/requests.h"
#include "platform/sys.h"

namespace cloud {

struct Toast {
    std::string text;
    int ms;
    bool isWarning = true;
};

// What a reply of the cloud service means, and what to show and log about it.
struct Judgement {
    enum class Kind {
        Ok,
        Unauthorized,
        Unreachable,  // no reply of the service itself
        Unreadable,
        Refused,
    } kind;
    Json reply{};  // of Ok and Refused

    // Sent by the service, and always shown or logged.
    std::optional<Toast> message{};
    std::string note{};  // for the system log

    // About a failure. The caller may handle it instead.
    std::optional<Toast> failure{};
    std::string logged{};
};
Judgement judge(const Request&, const sys::Reply&);

}  // namespace cloud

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

// What a reply of the service means, and what there is to tell of it.
struct Judgement {
    enum class Kind {
        Ok,
        Unauthorized,
        Unreachable,  // it has not come from the service itself
        Unreadable,
        Refused,
    } kind;
    Json reply{};  // of Ok and Refused

    // From the service, whoever has asked.
    std::optional<Toast> message{};
    std::string note{};  // for the system log

    // Of a failure. Whoever has asked may see to it instead.
    std::optional<Toast> failure{};
    std::string logged{};
};
Judgement judge(const Request&, const sys::Reply&);

}  // namespace cloud

#pragma once

#include <functional>

#include "cloud/requests.h"
#include "platform/sys.h"

namespace cloud {

// Sends a request even if the service seems to be unavailable, and reports no failure.
void ask(Scope& owner, const Request&, const Payload&, std::function<void(const sys::Reply&)>);

}  // namespace cloud

#pragma once

#include <functional>

#include "cloud/requests.h"
#include "platform/sys.h"

namespace cloud {

// Sends a request whether or not the service is known to answer, and tells nobody of a failure.
void ask(Scope& owner, const Request&, const Sent&, std::function<void(const sys::Reply&)>);

}  // namespace cloud

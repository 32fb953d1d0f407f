#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// The service has another version of a row, which may be new here. Which one counts?
enum class Weighed {
    Ours,  // and the service gets it, if it has not heard of it
    Theirs,
    TheirsForOurs,  // what waited to be sent is lost
};

// A change that waits counts unless the service has a later one. The archer's own also counts
//   - in an event that this device holds;
//   - with an arrow that is shot, and an end that is through, where the other version lacks that, unless the
//     archer has taken it back: a device that returns to its account sends anew what it had when it left.
Weighed weigh(std::string_view table, const Uuid&, const Json& version);

}  // namespace data

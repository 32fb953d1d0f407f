#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// The service has another version of a row. true: the archer's own stays, and the service gets it. So it is
//   - in an event that this device holds, with all that the service has yet to hear of;
//   - with an arrow that is shot, and an end that is through, where the other version lacks that, unless the
//     archer has taken it back: a device that returns to its account sends anew what it had when it left.
bool outweighs(std::string_view table, const Uuid&, const Json& version);

}  // namespace data

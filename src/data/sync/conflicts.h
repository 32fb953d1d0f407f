#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// Which version of a row counts when the service sends one that may differ from that of this device.
enum class Winner {
    Ours,  // the service gets it unless it has it
    Theirs,
    TheirsReplacingOurs,  // a change that was waiting to be sent is lost
};

// A change that is waiting to be sent wins unless the service has a later one. Besides, ours wins
//   - in an event that is locked to this device;
//   - if the arrow is shot, or the end complete, only in our version. Devices that return to their account
//     send the old versions that they had when they left. If the archer has undone the shot since, theirs
//     wins;
//   - if both versions of an arrow are shot, none of them waits here, and ours has the later date.
// A deletion that is waiting wins, too, unless it is that of an empty place in which an arrow has been shot.
Winner winnerOf(std::string_view table, const Uuid&, const Json& version);

}  // namespace data

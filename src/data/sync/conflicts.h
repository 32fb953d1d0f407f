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
//   - in an event that is locked to this device, unless it is returning to its account;
//   - if the arrow is shot, or the end complete, only in our version. A device with an old version of the app
//     that returns to its account sends what it had when it left. If the archer has undone the shot since,
//     theirs wins;
//   - if both versions of an arrow are shot, and ours has the later date. If ours waits here, this only
//     counts while the device is returning.
// A deletion that is waiting wins, too, unless it is that of an empty place in which an arrow has been shot.
Winner winnerOf(std::string_view table, const Uuid&, const Json& version);

}  // namespace data

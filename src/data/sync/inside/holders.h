#pragma once

#include <optional>
#include <string_view>

#include "base/Uuid.h"

namespace data {

// The service has written that row, or is about to delete it: the shared records that have loaded it are to
// be loaded afresh. If all were forgotten, an event that is being scored would take no more arrows until it
// is opened again.
void outdateHoldersOf(std::string_view table, const Uuid&);

// The event that a row lies beneath, or is; none: it belongs to no event.
std::optional<Uuid> eventAbove(std::string_view table, const Uuid&);

}  // namespace data

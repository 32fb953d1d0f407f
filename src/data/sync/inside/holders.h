#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "data/settings/Key.h"

namespace data {

// Call it when the service has written a row, or is about to delete it: the shared records that have loaded
// the row will be loaded again. All others stay, since a scoring screen cannot go on with an event that is
// forgotten.
void uncacheHoldersOf(std::string_view table, const Uuid&);

// The event that a row belongs to, or is; none: it belongs to none.
std::optional<Uuid> eventAbove(std::string_view table, const Uuid&);

// True when the service has sent a row whose event is not here, at least not yet.
inline constexpr Key<bool> mayHoldOrphans{"mayHoldOrphans", true};

// An SQL condition for a row of `table`: no row of `other` has the value of its `column` in `otherColumn`.
std::string lacks(std::string_view table, std::string_view column, std::string_view other,
                  std::string_view otherColumn = "uuid");

}  // namespace data

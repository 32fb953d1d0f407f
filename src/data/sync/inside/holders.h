#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "data/settings/Key.h"

namespace data {

// The service has written that row, or is about to delete it: the shared records that have loaded it are to
// be loaded afresh. If all were forgotten, an event that is being scored would take no more arrows until it
// is opened again.
void outdateHoldersOf(std::string_view table, const Uuid&);

// The event that a row lies beneath, or is; none: it belongs to no event.
std::optional<Uuid> eventAbove(std::string_view table, const Uuid&);

// Something has come for an event that is not here. The rest of it may follow.
inline constexpr Key<bool> mayHoldOrphans{"mayHoldOrphans", true};

// In SQL, for a row of `table`: there is no row of `other` whose `otherColumn` equals its `column`.
std::string lacks(std::string_view table, std::string_view column, std::string_view other,
                  std::string_view otherColumn = "uuid");

}  // namespace data

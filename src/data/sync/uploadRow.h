#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

enum class WithFiles { FirstTime, Always };  // the picture of a `media` row: until the service has the row?

// A row as the service gets it: without NULLs, and without what only this device cares about. Null: no such
// row.
Json uploadRow(std::string_view table, const Uuid&, WithFiles);

}  // namespace data

#pragma once

#include <set>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

enum class WithFiles { FirstTime, Always };  // the picture of a `media` row: until the service has the row?

// A row as the service gets it: without NULLs, and without what only this device cares about. Null: no such
// row.
Json uploadRow(std::string_view table, const Uuid&, WithFiles);

// Many of them with all their files, as the items of a JSON list: "{…},{…}". What is left in `uuids` has no
// row.
std::string uploadRows(std::string_view table, std::set<Uuid>& uuids);

}  // namespace data

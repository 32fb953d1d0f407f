#pragma once

#include <set>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

enum class WithFiles { FirstTime, Always };  // FirstTime: only if the service does not have the row yet

// A row as it is sent to the service: without NULLs and without columns that are `Local`. Null: no such row.
Json uploadRow(std::string_view table, const Uuid&, WithFiles);

// Many rows with all their files, as the items of a JSON list: "{…},{…}". Removes the identifiers that it has
// found from `uuids`.
std::string uploadRows(std::string_view table, std::set<Uuid>& uuids);

}  // namespace data

#pragma once

#include <set>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

// These write records of the service into the database and raise `recordChanged`. For several of them, put a
// transaction around the calls.
//
// false: it is no valid record of that table. Nothing is written, the system log gets a line, and the next
// record can be written. An error of the database itself is thrown.

bool insertRecord(std::string_view table, Json record);
bool updateRecord(std::string_view table, Json record);  // keeps its identifier and owner
bool insertOrUpdateRecord(std::string_view table, Json record);

namespace data {

// As long as the result is held, `touched` collects the events in which the service changes something, since
// their totals may then be wrong.
[[nodiscard]] Hold noteEvents(std::set<Uuid>& touched);

}  // namespace data

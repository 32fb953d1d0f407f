#pragma once

#include <set>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

// How the records of the service enter the database. Each call raises `recordChanged`; the caller holds a
// transaction around a batch.
//
// false: what came is no record of that table. Nothing of it is written, the system log has a line, and the
// batch can go on. A fault of the database itself is thrown.

bool insertRecord(std::string_view table, Json record);
bool updateRecord(std::string_view table, Json record);  // never its identifier or owner
bool insertOrUpdateRecord(std::string_view table, Json record);

namespace data {

// While it is held, `touched` gets the events in which the service writes or deletes something: their totals
// may be wrong then.
[[nodiscard]] Hold noteEvents(std::set<Uuid>& touched);

}  // namespace data

#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/RowAction.h"

namespace data {

// Why something from outside is not taken. It names tables and columns, never a value.
struct Refusal {
    std::string text;
};

// A record of the service as it is to be written: each member is a column of the table, and holds a number, a
// text or null. So these names may stand in a statement.
struct ServerRecord {
    ServerRecord(RowAction, std::string_view table, Json received);  // throws a `Refusal`

    RowAction action;
    std::string_view table;
    Uuid uuid;
    Json values;
    bool lacksServerTime = false;
};

// The service clears a column by the text "NULL". Names and messages are never cleared: a bow may be called
// so.
bool isCleared(std::string_view column, std::string_view text);

}  // namespace data

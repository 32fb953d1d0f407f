#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/RowAction.h"

namespace data {

// Why a record from the service is refused. It names tables and columns, but never a value.
struct Refusal {
    std::string text;
};

// A record of the service that is ready to be written: each member is a column of the table, so its name is
// safe in a statement, and holds a number, a text or null.
struct ServerRecord {
    ServerRecord(RowAction, std::string_view table, Json received);  // throws a `Refusal`

    RowAction action;
    std::string_view table;
    Uuid uuid;
    Json values;
    bool lacksServerTime = false;
};

// The service empties a column by the text "NULL". Not so for names and messages: an archer may have typed
// that.
bool isCleared(std::string_view column, std::string_view text);

}  // namespace data

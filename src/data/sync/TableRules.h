#pragma once

#include <functional>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// What a record class adds where the synchronisation would else treat its table as plain rows: `media` has
// files, and both it and `logEntry` go with the record that they are attached to. Each may be left out.
struct TableRules {
    // In place of `insertOrUpdateRecord`, for a record whose names and identifiers have been checked. It
    // enters nothing in the change log. false: it is refused, and nothing was written.
    std::function<bool(const Json& record)> store{};

    // What it is attached to is deleted. false: its class cannot read it, and it goes as a plain row.
    std::function<bool(const Uuid&)> erase{};

    std::function<void(const Uuid&)> removeFiles{};  // it has gone as a plain row
    std::function<void(Json& row)> addFiles{};       // to its upload row
};

}  // namespace data

data::TableRules& tableRules(std::string_view table);

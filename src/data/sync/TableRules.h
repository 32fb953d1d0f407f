#pragma once

#include <functional>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// What a record class does for its table where the synchronisation would only write and delete rows: `media`
// has files, and `media` and `logEntry` are deleted with the record that they are attached to. All are
// optional.
struct TableRules {
    // Stores a record from the service, whose columns and identifiers have been checked, without entering it
    // in the change log. false: it is refused, and nothing was written.
    std::function<bool(const Json& record)> store{};

    // Deletes a record because what it is attached to is deleted. false: it cannot be read, so only its row
    // is deleted.
    std::function<bool(const Uuid&)> erase{};

    std::function<void(const Uuid&)> removeFiles{};  // after its row was deleted
    std::function<void(Json& row)> addFiles{};       // to the row that is sent
};

}  // namespace data

data::TableRules& tableRules(std::string_view table);

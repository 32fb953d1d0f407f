#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace data {

struct SyncedTable {
    std::string_view tableName;
    bool hasOwnerUUID = true;
    std::string_view where = "ownerUUID=:user";  // finds the rows of a user
    bool forcePull = false;  // a full synchronisation takes the service's rows without telling its own
};

}  // namespace data

std::vector<data::SyncedTable> tablesToSync();  // parents before their children

// The column of a part that names the record it belongs to; nullptr: these records stand for themselves.
const char* parentColumn(std::string_view table);

// Its place in that order, from 1. Invitations to matches only travel to the service, and come last.
std::optional<int> tablenameToPrecidence(std::string_view table);

namespace data {

inline constexpr std::string_view invitationTable = "matchToArcherMap";

bool isWrittenByService(std::string_view table);  // all of these, and `analysis`

}  // namespace data

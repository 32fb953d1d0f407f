#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace data {

// A column of a synced table that does not simply travel: any other is sent, and an update from the service
// that does not name it leaves it as it is.
struct SpecialColumn {
    enum Rule : char {
        Cleared,  // an update that does not name it clears it
        Local,    // only this device cares
        Answer,   // local, too: what was computed for the row as it was, which each update clears
        Unread,   // local, and of no use any more; it must hold something
    };
    const char* name;
    Rule rule;
};

// The row that the rows of a table belong to, by the column that names it.
struct Whole {
    enum Alone : char {
        IsUseless,   // a part goes with its whole, and wherever it is found without
        MayBeNamed,  // it goes with its whole, but scores may name one that is found alone
        Stays,       // it outlives its whole
    };
    std::string_view table;
    const char* column;
    Alone alone = IsUseless;
};

// All that the exchange with the service must know of a table. What is sent, taken, deleted and purged, in
// which order, and which shared records are loaded afresh follows from it.
struct SyncedTable {
    enum Way : char {
        Both,
        Sent,   // not synchronised but told: a row is here only until the service has it
        Taken,  // never sent
    };

    std::string_view tableName;
    Whole partOf{};  // no table: its rows stand for themselves
    Whole uses{};    // of no use without that one either, and loaded with it
    std::initializer_list<SpecialColumn> columns{};
    bool hasBuiltInRows = false;
    Way way = Both;

    bool hasOwnerUUID = true;
    std::string_view where = "ownerUUID=:user";  // finds the rows of a user
    bool forcePull = false;  // a full synchronisation takes the service's rows without telling its own
};

std::span<const SyncedTable> tablesOfService();             // each comes after those that it belongs to
const SyncedTable* tableOfService(std::string_view table);  // nullptr: it is none
std::string_view topOf(std::string_view table);             // "event" for "shot"; itself if it is no part
bool isSent(std::string_view table, std::string_view column);

}  // namespace data

std::vector<data::SyncedTable> tablesToSync();  // those that travel both ways

// The column of a part that names the record it belongs to; nullptr: these records stand for themselves.
const char* parentColumn(std::string_view table);

// Its place in that order, from 1. Invitations to matches only travel to the service, and come last.
std::optional<int> tablenameToPrecidence(std::string_view table);

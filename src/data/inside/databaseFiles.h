#pragma once

#include <string>
#include <string_view>

#include "base/storage/files.h"

// While a database is open, and after a kill, SQLite's journals lie beside its file. SQLite would apply them
// to any other file of that name and ruin it, so only these functions may move, replace or delete a database.
namespace data {

File beside(const File& database, std::string_view ending);
File unfinished(const File& database);  // a new version while it is being written; useless after a kill

void removeJournals(const File& database);
void removeDatabase(const File&);
bool moveDatabase(const File& from, const File& to);  // overwrites `to`

// Where a link leads whose file is missing, perhaps because its drive is not plugged in; empty: it is no such
// link.
std::string missingTarget(const File& database);

// The archer may put a kept or mailed copy where a crash has left the journals of the file before it. They
// get another name: that file may still be somewhere, and lacks what they hold.
void putForeignJournalsAside(const File& database);

}  // namespace data

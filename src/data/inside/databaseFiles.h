#pragma once

#include <string_view>

#include "base/storage/files.h"

// A closed database is one file. While it is open, and after a kill, SQLite's journals lie beside it; played
// into another file of that name they would ruin it. So a database is moved, replaced and deleted here alone.
namespace data {

File beside(const File& database, std::string_view ending);
File unfinished(const File& database);  // what is to take its place, and after a kill is of no use

void removeJournals(const File& database);
void removeDatabase(const File&);
bool moveDatabase(const File& from, const File& to);  // whatever stood there is lost

}  // namespace data

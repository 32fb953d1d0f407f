#include "data/inside/databaseFiles.h"

#include <string>

namespace data {

File beside(const File& database, std::string_view ending) {
    return {database.path + std::string(ending), database.in};
}

File unfinished(const File& database) {
    return beside(database, ".new");
}

void removeJournals(const File& database) {
    for (const char* journal : {"-wal", "-shm", "-journal"}) utilsFile::fileRemove(beside(database, journal));
}

// The file goes first: a journal without its file does no harm, but a file without its journal may be
// damaged.
void removeDatabase(const File& database) {
    utilsFile::fileRemove(database);
    removeJournals(database);
}

bool moveDatabase(const File& from, const File& to) {
    removeJournals(to);
    return utilsFile::rename(from, to.path);
}

}  // namespace data

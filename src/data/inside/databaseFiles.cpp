#include "data/inside/databaseFiles.h"

#include <sqlite3.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <string>

#include "base/time/Clock.h"
#include "data/sql/DatabaseError.h"

namespace fs = std::filesystem;

namespace data {

namespace {

// A file that is open, or was when the app was killed, says in its header that it uses these journals. One
// that was closed says that it has none, and so does each copy of it, also a mailed one.
bool hasNoJournals(const File& database) {
    constexpr int writeVersion = 18, readVersion = 19;  // offsets in the header of a database
    std::array<char, 20> header{};
    std::ifstream(utilsFile::path(database), std::ios::binary).read(header.data(), header.size());
    return header[writeVersion] == 1 && header[readVersion] == 1;
}

}  // namespace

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

std::string missingTarget(const File& database) {
    const fs::path link = utilsFile::path(database);
    std::error_code failed;
    const fs::path target = fs::read_symlink(link, failed);
    return failed || fs::exists(link, failed) ? "" : link.parent_path() / target;
}

void putForeignJournalsAside(const File& database) {
    if (!hasNoJournals(database)) return;
    std::error_code failed;
    const std::string file = fs::canonical(utilsFile::path(database), failed);  // they lie behind links
    for (const char* ending : {"-wal", "-shm"}) {
        const std::string journal = file + ending;
        if (!fs::exists(journal, failed)) continue;
        fs::rename(journal, journal + '-' + std::to_string(Clock::epoch()), failed);
        if (failed)
            throw DatabaseError("Unable to put the journal of another database aside", SQLITE_CANTOPEN);
    }
}

}  // namespace data

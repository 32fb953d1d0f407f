#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Present.h"
#include "base/Uuid.h"
#include "base/basics.h"
#include "base/storage/files.h"
#include "data/sql/Query.h"

class Record;
namespace data {
struct Sync;
}

// The one database, and the only way to it. While it is closed, all that reads or writes throws.
class XLogicDatabase : public Present<XLogicDatabase> {
public:
    XLogicDatabase();
    ~XLogicDatabase();

    // A copy that is to take the place of this open database. `replaced` keeps the old one if that succeeds.
    // If not, the old one is open again; also after the app was killed, or after a `close` meanwhile: `done`
    // then waits for the next opening.
    struct Restored {
        File copy;
        std::function<void()> adapt{};  // may write to it, as the last step
    };
    struct DatabaseState {
        double dbVersion;
        Uuid userUUID;
    };
    struct SetupOptions {
        std::optional<Restored> restored{};
        std::optional<DatabaseState> expectedDatabaseState{};  // of the database that a restored one replaces
        bool forceFromScratch = false;                         // in debug runs: throws the file away first
    };
    // Opens `dbFile`, at the first start a copy of the seed, and brings it up to date; then `databaseOpened`
    // and `done`, at once if there is nothing to wait for. Without success the database is closed, and
    // `reason` is for the archer. After a `close` or another `setupDB` meanwhile, `done` never comes.
    using SetupDone = std::function<void(bool success, const std::string& reason)>;
    void setupDB(SetupDone done, const SetupOptions&);
    void setupDB(SetupDone done) { setupDB(std::move(done), {}); }

    struct OpenOptions {
        bool create = false;
        std::function<void()> check{};  // may read, before anything is written; when it throws, nothing is
    };
    void open(const File&, const OpenOptions&);  // the file as it is
    void close();                                // undoes an open transaction, and leaves one file
    bool isOpen() const { return file_ != nullptr; }

    // One statement or several; the first that fails ends them. The answer: how many rows the last one
    // changed.
    int run(std::string_view sql, Params = {}, std::string_view error = plainFailure);

    // The first column: of the first row, if there is one and it is not NULL; of all rows. What does not fit
    // is passed over.
    template <class T>
    std::optional<T> first(std::string_view sql, Params params = {}) {
        std::optional<T> value;
        Query(sql, params).next(value);
        return value;
    }
    template <class T>
    std::vector<T> all(std::string_view sql, Params params = {}) {
        std::vector<T> values;
        T value{};
        for (Query query(sql, params); query.next(value);) values.push_back(value);
        return values;
    }
    Json row(std::string_view table, const Uuid&);  // its stored values without NULLs; null: no such row

    // The shared records: one object a row. While the database is closed there are none.
    Ptr<Record> cached(std::string_view table, const Uuid&) const;
    bool hasCached(std::string_view table) const;  // any at all
    void cache(const Ptr<Record>&);
    void uncache(std::string_view table, const Uuid&);
    void uncacheAll();   // with all else that is remembered of the file
    void clearCaches();  // the same, and reads afresh who the current user is

    void vacuumDatabase();
    void vacuumAtNextOpening();    // behind the splash
    void copyTo(const File&);      // complete and sound, as the open file alone is not
    void copyToSend(const File&);  // for a mail or a backup: the same without the account's password and keys
    void replace(const File& database, const File& source);  // while it is closed

    // When something was last written, in seconds since 1970; opening and closing don't count.
    std::int64_t lastChange() const;
    void touch();  // what is written so far counts as written now

    // The database before the last restore. A second restore leaves it, unless the first was written to.
    static inline const File replaced{"archeryBackup.db", Folder::Documents};
    const File dbFile;  // "archery.db", unless a debug run's settings name another
    Uuid currentUserUUID;
    double dbVersion = 0;                      // of the schema; each migration step advances it
    std::int64_t databaseModifyDateLocal = 0;  // the last change before it was opened

    // For `data` itself.
    data::OpenFile& file() const;
    data::Sync& sync() const { return *sync_; }

private:
    void writeCopy(const File& target, const std::function<void(data::OpenFile&)>& finish);

    std::unique_ptr<data::Sync> sync_;
    std::shared_ptr<data::OpenFile> file_;
};

inline XLogicDatabase& db() {
    return XLogicDatabase::get();
}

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

// The database. While it is closed, everything that reads or writes throws.
class XLogicDatabase : public Present<XLogicDatabase> {
public:
    XLogicDatabase();
    ~XLogicDatabase();

    // A copy that is to replace this open database. If that succeeds, `replaced` keeps the old one. If it
    // fails, the old one is opened again. After a `close` or a kill meanwhile, the next opening brings the
    // old one back, and only then is `done` called.
    struct Restored {
        File copy;
        std::function<void()> adapt{};  // may write to the copy, as the last step
    };
    struct DatabaseState {
        double dbVersion;
        Uuid userUUID;
    };
    struct SetupOptions {
        std::optional<Restored> restored{};
        std::optional<DatabaseState> expectedDatabaseState{};  // before a copy replaces it
        bool forceFromScratch = false;                         // deletes the file first; in debug runs only
    };
    // Opens `dbFile`, or at the first start a copy of the database that is shipped with the app, and brings
    // it up to date. Then it raises `databaseOpened` and calls `done`, before it returns if nothing takes
    // long. After a failure the database is closed, and `reason` is for the archer. After a `close` or
    // another `setupDB` meanwhile, `done` is never called.
    using SetupDone = std::function<void(bool success, const std::string& reason)>;
    void setupDB(SetupDone done, const SetupOptions&);
    void setupDB(SetupDone done) { setupDB(std::move(done), {}); }

    struct OpenOptions {
        bool create = false;
        std::function<void()> check{};  // runs before anything is written; may throw to prevent it
    };
    void open(const File&, const OpenOptions&);  // without bringing it up to date
    void close();                                // undoes an open transaction
    bool isOpen() const { return file_ != nullptr; }

    // Runs statements up to the first that fails. Returns how many rows the last one changed.
    int run(std::string_view sql, Params = {}, std::string_view error = plainFailure);

    // The first column of the first row, none if it is NULL or there is no row; and of all rows. Values that
    // do not fit are left out.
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
    Json row(std::string_view table, const Uuid&);  // the stored values without NULLs; null: no such row

    // The shared records; see `Sharing`. While the database is closed there are none.
    Ptr<Record> cached(std::string_view table, const Uuid&) const;
    bool hasCached(std::string_view table) const;  // of any row
    void cache(const Ptr<Record>&);
    void uncache(std::string_view table, const Uuid&);
    void uncacheAll();   // and all else that is remembered of the file
    void clearCaches();  // the same, and reads `currentUserUUID` again

    void vacuumDatabase();
    void vacuumAtNextOpening();    // while the splash screen shows
    void copyTo(const File&);      // complete, unlike a copy of the open file alone
    void copyToSend(const File&);  // for a mail or a backup: without the account's password and keys
    void replace(const File& database, const File& source);  // only while it is closed

    // When something was last written, in seconds since 1970. Opening and closing do not count.
    std::int64_t lastChange() const;
    void touch();  // what has been written so far counts as written now

    // The database before the last restore. A second restore keeps it unless the archer has changed the
    // first.
    static inline const File replaced{"archeryBackup.db", Folder::Documents};
    const File dbFile;  // "archery.db", unless a debug run's settings name another
    Uuid currentUserUUID;
    double dbVersion = 0;                      // of the schema; each migration step raises it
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

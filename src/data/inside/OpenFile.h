#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"
#include "base/storage/files.h"
#include "base/text/TextMap.h"

class Record;
struct DatabaseError;
struct sqlite3;
struct sqlite3_stmt;

namespace data {

struct Statement {
    Statement() = default;
    Statement(const Statement&) = delete;
    ~Statement();

    sqlite3_stmt* handle = nullptr;  // none: the text holds only blanks and comments
    std::size_t length = 0;
    bool writes = false;
    std::vector<std::pair<int, std::string>> parameters;  // position and name
};

// The connection to the open database file, with everything that ends when the file is closed.
class OpenFile : public std::enable_shared_from_this<OpenFile> {
public:
    static constexpr int busyTimeoutMs = 1000;
    static File damageMark();  // this file marks a database as damaged until a check finds it sound

    OpenFile(const std::string& path, bool create);  // writes nothing
    OpenFile(const OpenFile&) = delete;
    ~OpenFile();
    void close();  // for good: later calls throw

    // Prepares the first statement in the text; its `length` tells where the next one begins.
    std::shared_ptr<Statement> statement(std::string_view sql, std::string_view error);
    void allow(const Statement&);    // call it before each step; begins the transaction or throws
    void run(std::string_view sql);  // one statement without parameters
    [[noreturn]] void fail(int code, std::string_view error, std::string_view sql);
    sqlite3* handle() const { return handle_; }
    bool hasMoved() const;  // another file, or none, has its name now

    // The steps of a `Transaction`.
    void enter();
    void commit();
    void rollBack();
    void leave();
    void afterCommit(std::function<void()> work) { afterCommit_.push_back(std::move(work)); }
    // Of the current transaction. The value may become true later.
    std::shared_ptr<const bool> isRolledBack() const { return isRolledBack_; }

    // A cache of what has been read. It is emptied after a rollback, and after writing without the records.
    struct Remembered {
        TextMap<std::map<Uuid, Ptr<Record>>> shared;          // by table
        TextMap<std::vector<std::string>> columnsForService;  // by table
        std::optional<bool> storeToLogEnabled;
        std::optional<int> pendingRecordCount;
    } remembered;

    // True once the opening has finished. Until then `Opening` tells the archer about failures.
    bool isReady = false;
    int uncountedChanges = -1;       // how many rows the opening changed; -1: it has not finished
    std::set<std::string> warnings;  // those that the system log already has

    Scope scope;  // timers that end when the file is closed

private:
    void demandUsable() const;
    void tellTrouble(const DatabaseError&);  // throws a `Mishap`, unless it is a programming error

    sqlite3* handle_ = nullptr;
    TextMap<std::shared_ptr<Statement>> statements_;
    int depth_ = 0;
    bool hasBegun_ = false;  // the transaction has begun in SQLite
    bool isDamaged_ = false;
    std::shared_ptr<bool> isRolledBack_;  // while `depth_` is above 0
    std::vector<std::function<void()>> afterCommit_;
};

}  // namespace data

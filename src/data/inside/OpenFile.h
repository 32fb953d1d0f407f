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
    std::vector<std::pair<int, std::string>> parameters;  // those with names, by position
};

// The connection, with all that is known about its file and must not outlive it.
class OpenFile : public std::enable_shared_from_this<OpenFile> {
public:
    static constexpr int busyTimeoutMs = 1000;
    static File damageMark();  // lies beside a database in which damage was met, until that is found sound

    OpenFile(const std::string& path, bool create);  // writes nothing
    OpenFile(const OpenFile&) = delete;
    ~OpenFile();
    void close();  // for good, also for those who still hold it

    // The first one of the text; the length tells where the next begins.
    std::shared_ptr<Statement> statement(std::string_view sql, std::string_view error);
    void allow(const Statement&);    // before each of its steps; throws when it may not run now
    void run(std::string_view sql);  // one statement, with no values
    [[noreturn]] void fail(int code, std::string_view error, std::string_view sql);
    sqlite3* handle() const { return handle_; }

    // The steps of a `Transaction`.
    void enter();
    void commit();
    void rollBack();
    void leave();
    void afterCommit(std::function<void()> work) { afterCommit_.push_back(std::move(work)); }
    // Of this transaction. It can still become true later.
    std::shared_ptr<const bool> isRolledBack() const { return isRolledBack_; }

    // What has been read and need not be read again. It is forgotten at a rollback, and when somebody writes
    // to the file without using the records.
    struct Remembered {
        TextMap<std::map<Uuid, Ptr<Record>>> shared;          // by table
        TextMap<std::vector<std::string>> columnsForService;  // by table
        std::optional<bool> storeToLogEnabled;
        std::optional<int> pendingRecordCount;
    } remembered;

    // The opening has finished. Until then it tells the archer of trouble in sentences of its own.
    bool isReady = false;
    int uncountedChanges = -1;       // those of the opening, by SQLite's count; -1: it has not finished
    std::set<std::string> warnings;  // warnings that stand in the system log already, and are not repeated

    Scope scope;  // what waits for this file: the next step of its opening, another try

private:
    void demandUsable() const;
    void tellTrouble(const DatabaseError&);  // throws a `Mishap`, unless it is our own fault

    sqlite3* handle_ = nullptr;
    TextMap<std::shared_ptr<Statement>> statements_;
    int depth_ = 0;
    bool hasBegun_ = false;  // SQLite knows of the transaction
    bool isDamaged_ = false;
    std::shared_ptr<bool> isRolledBack_;  // while `depth_` is above 0
    std::vector<std::function<void()>> afterCommit_;
};

}  // namespace data

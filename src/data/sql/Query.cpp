/*
 * Runs one prepared statement: the constructor fetches it from the open file and binds the named
 * values, `next` steps through the rows, and the column functions read the current one. The
 * statement is shared with the file, so the destructor has to leave it ready for its next use.
 * Failures of SQLite go to the file's `fail` together with the caller's error text.
 */
#include "data/sql/Query.h"

#include <sqlite3.h>

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/XLogicSyslog.h"
#include "data/inside/OpenFile.h"

using data::Param;

// Holds the file as well as the statement, so the file outlives this query's use of it. Every
// parameter in the SQL needs a value, or this throws; a value whose name does not occur in the SQL
// is ignored.
Query::Query(std::string_view sql, Params params, std::string_view error)
    : file_(db().file().shared_from_this()), statement_(file_->statement(sql, error)), error_(error) {
    for (const auto& [position, name] : statement_->parameters) {
        const Param* param = std::ranges::find(params, name, &Param::name);
        if (param == params.end()) throw Error(std::string(sql) + ": no value for :" + std::string(name));
        bind(position, param->value);
    }
}

Query::~Query() {
    if (!statement_->handle) return;
    // A reset ends the running read but keeps the bindings. Clearing them too drops pointers to
    // borrowed texts, which may not live longer than this query.
    sqlite3_reset(statement_->handle);
    sqlite3_clear_bindings(statement_->handle);
}

void Query::bind(int position, const SqlValue& value, Text text) {
    sqlite3_stmt* const handle = statement_->handle;
    int code = SQLITE_OK;
    switch (value.kind) {
        case SqlValue::Null:
            code = sqlite3_bind_null(handle, position);
            break;
        case SqlValue::Integer:
            code = sqlite3_bind_int64(handle, position, value.integer);
            break;
        case SqlValue::Real:
            code = sqlite3_bind_double(handle, position, value.real);
            break;
        case SqlValue::Text:  // SQLite takes an empty text without an address for NULL
            code = sqlite3_bind_text(handle, position, value.text.empty() ? "" : value.text.data(),
                                     int(value.text.size()),
                                     text == Borrowed ? SQLITE_STATIC : SQLITE_TRANSIENT);
            break;
        case SqlValue::Document:
            // Binds the JSON as text, or NULL for a JSON null. The text is a temporary, so it is
            // bound as `Copied` whatever the caller asked for.
            return bind(position, value.document->is_null() ? SqlValue() : SqlValue(value.as<std::string>()));
    }
    if (code != SQLITE_OK) file_->fail(code, error_, sqlite3_sql(handle));
}

bool Query::next() {
    // Stays false after the last row or a failure.
    if (isDone_ || !statement_->handle) return false;
    file_->allow(*statement_);
    const int code = sqlite3_step(statement_->handle);
    if (code == SQLITE_ROW) return true;
    isDone_ = true;  // another step would begin again
    if (code != SQLITE_DONE) file_->fail(code, error_, sqlite3_sql(statement_->handle));
    return false;
}

// While the database is being upgraded no row may be skipped, since it would be lost.
void Query::tellMisfit(int column) const {
    // Rethrows the error that `read` has caught, so this may only be called while a catch block is
    // handling one.
    if (!file_->isReady) throw;
    XLogicSyslog::warnOnce("Unable to read " + std::string(sqlite3_column_name(statement_->handle, column)) +
                           " in a row of: " + sqlite3_sql(statement_->handle));
}

SqlValue Query::operator[](int column) const {
    sqlite3_value* const value = sqlite3_column_value(statement_->handle, column);
    switch (sqlite3_value_type(value)) {
        case SQLITE_NULL:
            return {};
        case SQLITE_INTEGER:
            return sqlite3_value_int64(value);
        case SQLITE_FLOAT:
            return sqlite3_value_double(value);
        default:
            // Ask for the text before its size: the call may convert the value, and the size must
            // be that of the converted text. Blobs come this way too, and the length keeps any
            // zero bytes inside.
            const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(value));
            return std::string_view(text, sqlite3_value_bytes(value));
    }
}

int Query::columnCount() const {
    return sqlite3_column_count(statement_->handle);
}

Json Query::row() const {
    Json row = Json::object();
    for (int column = 0; column < columnCount(); ++column) {
        const SqlValue value = (*this)[column];
        if (value.kind == SqlValue::Null) continue;
        // Text stays a string here, since `as<Json>` would parse it: a stored text 12 would turn
        // into a number.
        row[sqlite3_column_name(statement_->handle, column)] =
            value.kind == SqlValue::Text ? Json(value.text) : value.as<Json>();
    }
    return row;
}

std::size_t Query::length() const {
    return statement_->length;
}

std::string quotedName(std::string_view name) {
    std::string quoted = "\"";
    // Doubles each quote inside the name, so that a"b becomes "a""b" and cannot end the name
    // early.
    for (const char c : name) quoted.append(c == '"' ? 2 : 1, c);
    return quoted + '"';
}

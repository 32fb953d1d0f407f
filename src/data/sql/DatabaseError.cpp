/*
 * Builds the error from SQLite's result code, keeping the code itself and sorting it into a
 * broader cause.
 */
#include "data/sql/DatabaseError.h"

#include <sqlite3.h>

namespace {

// Compares with primary result codes, so an extended code such as SQLITE_BUSY_SNAPSHOT would count
// as `Other`.
DatabaseError::Cause causeOf(int code) {
    switch (code) {
        case SQLITE_BUSY:
            return DatabaseError::Busy;
        case SQLITE_CONSTRAINT:
            return DatabaseError::Constraint;
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            return DatabaseError::Damaged;
        case SQLITE_CANTOPEN:
        case SQLITE_IOERR:
        case SQLITE_PERM:
        case SQLITE_READONLY:
            return DatabaseError::Unwritable;
        default:
            return DatabaseError::Other;
    }
}

}  // namespace

DatabaseError::DatabaseError(const std::string& text, int code)
    : Error(text), code(code), cause(causeOf(code)) {}

#pragma once

#include "base/Error.h"

// A statement that SQLite refused. A full disk is none: it is a `Mishap`.
struct DatabaseError : Error {
    enum Cause { Other, Busy, Constraint, Damaged, Unwritable };

    DatabaseError(const std::string& text, int code);

    int code;  // SQLite's result code
    Cause cause;
};

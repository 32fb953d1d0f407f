#pragma once

#include "base/Error.h"

// An error of SQLite. A full disk is a `Mishap` instead, and so is any trouble with the file once the
// database has been opened.
struct DatabaseError : Error {
    enum Cause { Other, Busy, Constraint, Damaged, Unwritable };

    DatabaseError(const std::string& text, int code);

    int code;  // SQLite's result code
    Cause cause;
};

namespace data {

// Another program is writing to the file, and took too long.
struct FileIsBusy : Mishap {
    using Mishap::Mishap;
};

// The last change was not saved.
struct DiskIsFull : Mishap {
    using Mishap::Mishap;
};

}  // namespace data

#pragma once

#include "base/Error.h"

// A statement that SQLite refused. A full disk is none: it is a `Mishap`, and so is all trouble with the
// file once the database is ready.
struct DatabaseError : Error {
    enum Cause { Other, Busy, Constraint, Damaged, Unwritable };

    DatabaseError(const std::string& text, int code);

    int code;  // SQLite's result code
    Cause cause;
};

namespace data {

// Another program is writing to the file, and has not finished in time.
struct FileIsBusy : Mishap {
    using Mishap::Mishap;
};

// The last change was not saved.
struct DiskIsFull : Mishap {
    using Mishap::Mishap;
};

}  // namespace data

#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "base/Signal.h"
#include "base/Uuid.h"
#include "data/RowAction.h"

// Signals between modules that do not know each other.

struct RecordChange {
    // Whether it concerns one of these classes of records: `change.is<XLogicEnd, XLogicShot>()`.
    template <class... Records>
    bool is() const {
        static const std::string_view tables[] = {Records().table()...};
        return std::ranges::count(tables, table) > 0;
    }

    RowAction action;
    std::string table;
    Uuid uuid;
    Origin origin = Origin::Service;
};

// Raised when the changed row is on disk, but not by the deletions in "data/purges.h".
inline Signal<RecordChange> recordChanged;
void tellAfterCommit(RecordChange);  // for code that writes rows by a statement; records call it themselves

inline Signal<> databaseOpened;   // and is up to date
inline Signal<> databaseClosing;  // it can still be read

inline Signal<int> uploadsWaiting;          // how many entries the change log holds
inline Signal<std::string> deviceStateSet;  // even if it is the same
inline Signal<> eventCreated;
inline Signal<> setupChanged;  // the current setup is another, or its quiver has other arrows
inline Signal<> shotsTaken;    // the number of unscored shots in the journal has changed

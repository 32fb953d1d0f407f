#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "base/Signal.h"
#include "base/Uuid.h"
#include "data/RowAction.h"

// What modules tell each other without knowing each other.

struct RecordChange {
    // Of one of these classes of records: `change.is<XLogicEnd, XLogicShot>()`.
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

// A row of a record has been written, and is on disk. Whole groups of rows ("data/purges.h") go without it.
inline Signal<RecordChange> recordChanged;
void tellOnceStored(RecordChange);  // for who writes a row by a statement; records see to it themselves

inline Signal<> databaseOpened;   // and brought up to date
inline Signal<> databaseClosing;  // it can still be read

inline Signal<int> uploadsWaiting;          // how many entries the change log holds
inline Signal<std::string> deviceStateSet;  // changed or not
inline Signal<> eventCreated;
inline Signal<> setupChanged;  // the archer has another current setup, or its quiver other arrows
inline Signal<> shotsTaken;    // the journal counts more or fewer unscored shots

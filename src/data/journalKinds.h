#pragma once

#include <map>
#include <vector>

#include "base/Uuid.h"
#include "data/constants/journalSubtypes.h"
#include "data/enums.h"

// A kind of entry that a journal offers to add.
struct JournalKind {
    XEnumLogEntryType logEntryTypeEnum;
    std::vector<const Measurement*> subTypes{};
};

inline std::vector<JournalKind> journalKindsOf(const std::vector<XEnumLogEntryType>& types) {
    std::vector<JournalKind> kinds;
    for (const XEnumLogEntryType type : types) kinds.push_back({type});
    return kinds;
}

namespace data {

// The record whose entries of one type a journal shows.
struct JournalSubject {
    Uuid uuid;
    std::vector<const Measurement*> subTypes{};  // only these; empty: any
};

}  // namespace data

using RecordTypeToUUIDMap = std::map<XEnumLogEntryType, data::JournalSubject>;

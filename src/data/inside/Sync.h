#pragma once

#include <set>

#include "base/text/TextMap.h"
#include "data/sync/TableRules.h"
#include "data/sync/XLogicChangeLog.h"

namespace data {

struct ServerLink;

// The state of the synchronisation that does not end when the file is closed.
struct Sync {
    XLogicChangeLog changeLog;
    ServerLink* server = nullptr;
    TextMap<TableRules> rules;
    std::set<Uuid>* touchedEvents = nullptr;  // set by `noteEvents`
};

}  // namespace data

#pragma once

#include <set>

#include "base/text/TextMap.h"
#include "data/sync/TableRules.h"
#include "data/sync/XLogicChangeLog.h"

namespace data {

struct ServerLink;

// What the synchronisation keeps from one open file to the next. It lives as long as the database object.
struct Sync {
    XLogicChangeLog changeLog;
    ServerLink* server = nullptr;
    TextMap<TableRules> rules;
    std::set<Uuid>* touchedEvents = nullptr;  // whoever wants to know, by `noteEvents`
};

}  // namespace data

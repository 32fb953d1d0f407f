#include "data/sync/TableRules.h"

#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"
#include "data/inside/Sync.h"

using data::TableRules;

TableRules& tableRules(std::string_view table) {
    return db().sync().rules[std::string(table)];
}

// Only the records that hold the row are forgotten. If all were, an event that is being scored would take no
// more arrows until it is opened again.
void data::uncacheHoldersOf(std::string_view table, const Uuid& uuid) {
    for (const TableRules::Holders& holders : tableRules(table).heldBy)
        if (db().hasCached(holders.table))
            for (const Uuid& holder : db().all<Uuid>(holders.find, {{"uuid", uuid}}))
                db().uncache(holders.table, holder);
}

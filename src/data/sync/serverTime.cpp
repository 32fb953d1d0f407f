/*
 * Reads the service's time from a received record, and writes such times into rows that have been
 * uploaded, or deletes these rows if their table is one that is only sent.
 */
#include "data/sync/serverTime.h"

#include "base/Error.h"
#include "base/time/utilsDate.h"
#include "data/XLogicDatabase.h"
#include "data/inside/switches.h"
#include "data/sync/syncedTables.h"

using data::KeepingDates;

std::optional<std::int64_t> serverTimeOf(const Json& record) {
    const auto text = member<std::string>(record, "updatedAt");
    try {
        return text ? std::optional(utilsDate::parseGmtTime(*text)) : std::nullopt;
    } catch (const Error&) {
        // A text that is no time counts as a missing one, so the record can still be stored.
        return {};
    }
}

void markAsUploaded(std::string_view table, const std::vector<data::StoredAt>& rows) {
    const data::SyncedTable* const known = data::tableOfService(table);
    // Decided by the table's `way`; a name that is not in the list gets the update.
    const bool isInvitation = known && known->way == data::SyncedTable::Sent;
    const std::string change = isInvitation
                                   ? "DELETE FROM " + quotedName(table)
                                   : "UPDATE " + quotedName(table) + " SET serverUpdateSeconds=:time";
    const KeepingDates keepingDates;  // `updated_at` stays: the archer has changed nothing
    for (const auto& [uuid, time] : rows) {
        db().run(change + " WHERE uuid=:uuid", {{"time", time}, {"uuid", uuid}},
                 "unable to update table record: " + std::string(table) +
                     " uuid: " + std::string(uuid.text()) + " result: {code}  reason: {message}");
        // Needed for deleted rows only: a cached copy would outlast its row.
        if (isInvitation) db().uncache(table, uuid);
    }
}

/*
 * Ties a record to its owner, who decides whether it is locked and whether its changes enter the
 * change log. `save` fills in the owner first, so that a new record without one passes the check
 * in `enterChangeLog`.
 */
#include "data/XLogicSyncable.h"

#include "data/sync/XLogicChangeLog.h"

void XLogicSyncable::save() {
    if (isNew() && ownerUUID.isEmpty()) ownerUUID = db().currentUserUUID;
    Record::save();
}

bool XLogicSyncable::isLocked() const {
    return !ownerUUID.isEmpty() && ownerUUID != db().currentUserUUID;
}

void XLogicSyncable::setServerUpdateSeconds(std::optional<std::int64_t> seconds) {
    serverUpdateSeconds = seconds;
    if (isReadOnly) return;
    // A direct update goes past `save` and `enterChangeLog`, so storing this time is not itself
    // logged as a change.
    db().run("UPDATE " + quotedName(table()) + " SET serverUpdateSeconds=:seconds WHERE uuid=:uuid",
             {{"seconds", seconds}, {"uuid", uuid}},
             "Unable to execute the update image ... result code: {code}  Reason: {message}");
}

void XLogicSyncable::baseColumns(Columns& column) {
    column("ownerUUID", ownerUUID, Once);
    column("serverUpdateSeconds", serverUpdateSeconds, Never);
}

void XLogicSyncable::enterChangeLog(RowAction action) {
    if (ownerUUID != db().currentUserUUID) return;
    if (action == RowAction::Delete)
        changeLog().deleteTableRecord(table(), uuid);
    else
        changeLog().saveTableRecord(table(), uuid, action == RowAction::Insert);
}

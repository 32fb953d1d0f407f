/*
 * Keeps locked records unchanged, by a Mishap before a save or by a message and false before a
 * deletion.
 */
#include "model/inside/ownership.h"

#include "base/Error.h"
#include "base/Notices.h"
#include "base/tr.h"

void demandOwn(const XLogicSyncable& record) {
    // A read-only record passes here, but not below.
    if (!record.isReadOnly && record.isLocked()) throw Mishap(tr("xlRecord_notOwned"));
}

bool isOwnElseTell(const XLogicSyncable& record) {
    const bool isOwn = !record.isReadOnly && !record.isLocked();
    if (!isOwn) notices().infoMessage(tr("xlRecord_notOwned"));
    return isOwn;
}

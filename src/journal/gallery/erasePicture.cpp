/*
 * Erases a media record and updates its end in one transaction, so that neither change is stored
 * without the other.
 */
#include "journal/gallery/erasePicture.h"

#include "model/journal/XLogicMedia.h"
#include "model/scoring/XLogicEnd.h"

void journal::erasePicture(const Uuid& uuid) {
    const auto media = fetch<XLogicMedia>(uuid);
    if (!media) return;
    Transaction transaction;
    media->erase();
    if (const auto end = XLogicEnd::fetchEndIfExists(media->owningRecordUUID)) end->notifyHasNotPict();
    transaction.commit();
}

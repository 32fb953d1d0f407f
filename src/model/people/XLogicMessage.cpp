/*
 * Creates, saves and erases messages between users. A message gets its identifier in newFor,
 * before it is saved, and is written once; a later save of a live one throws. When a message is
 * loaded without a reference to a picture, it looks for one that names it as its owner.
 */
#include "model/people/XLogicMessage.h"

#include "base/Error.h"
#include "base/text/validate.h"
#include "data/sync/serverDeletions.h"

Ptr<XLogicMessage> XLogicMessage::newFor(const Uuid& toUUID, XEnumMessageType type) {
    const auto message = create<XLogicMessage>();
    message->uuid = utilsUUID::getUUID();
    message->ownerUUID = message->fromUUID = db().currentUserUUID;
    message->toUUID = toUUID;
    message->messageTypeEnum = type;
    return message;
}

void XLogicMessage::save() {
    // Only new or erased messages get past this line.
    if (!isNew() && !isErased()) throw Error("Update Message not supported yet");
    if (toUUID.isEmpty()) throw Error("Creating a new Message requires the toUUID to be provided");
    content = validate::doTrim(content, validate::maxLengthMessage);
    XLogicSyncable::save();
}

void XLogicMessage::erase() {
    // Holds a reference until the method returns, in case erasing drops the last other one. Unlike
    // shared_from_this(), this does not throw for an object without a shared owner.
    const auto self = weak_from_this().lock();
    Transaction transaction;
    // In the same transaction as the message, so that neither goes without the other.
    deleteAssociatedMediaFiles(uuid);
    XLogicSyncable::erase();
    transaction.commit();
}

void XLogicMessage::columns(Columns& column) {
    column("fromUUID", fromUUID, Once);
    column("toUUID", toUUID, Once);
    column("isRead", isRead, Once);
    column("content", content, Once);
    column("mediaUUID", mediaUUID, Once);
    column("messageType", messageTypeEnum, Once);
}

// A picture belongs to its message. Only if it was sent to a whole group, each message refers to it instead.
void XLogicMessage::loaded() {
    // A reference that was stored with the message wins. Otherwise the newest picture is taken,
    // and the field stays empty if there is none.
    if (!mediaUUID)
        mediaUUID =
            db().first<Uuid>("SELECT uuid FROM media WHERE owningRecordUUID=:message ORDER BY rowid DESC",
                             {{"message", uuid}});
}

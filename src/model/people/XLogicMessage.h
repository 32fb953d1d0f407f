#pragma once

#include <optional>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A short text, with or without a picture, to another user or to everybody in a match. It never changes, but
// its sender may delete it. `conversations.h` finds the messages of a conversation.
class XLogicMessage final : public XLogicSyncable {
public:
    // Unsaved, from the current user. It already has its identifier, so that a picture can refer to it.
    static Ptr<XLogicMessage> newFor(const Uuid& toUUID, XEnumMessageType);

    const char* table() const override { return "message"; }
    void save() override;
    void erase() override;  // with its picture

    Uuid fromUUID, toUUID;
    std::string content;
    std::optional<Uuid> mediaUUID;  // its picture, which may not be on this device
    XEnumMessageType messageTypeEnum = XEnumMessageType::TO_USER;
    bool isRead = true;  // when it was loaded; always true for the archer's own

protected:
    void columns(Columns&) override;
    void loaded() override;
};

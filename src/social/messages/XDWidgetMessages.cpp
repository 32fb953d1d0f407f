/*
 * Puts a button row above a list of messages and links the two. Pressing the button prepares a
 * message and opens the shared dialog; when that hands over its input, the message is filled in,
 * saved and then added to the list.
 */
#include "social/messages/XDWidgetMessages.h"

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/rows/AddRow.h"
#include "model/people/XLogicMessage.h"
#include "social/messages/XDPickerMessages.h"
#include "social/messages/writeMessage.h"

XDWidgetMessages::XDWidgetMessages(const Route& route, ui::Size room) : route_(route) {
    constexpr double headerHeight = 36;
    // The caption depends on the message type, but only when the route brings no label of its own.
    const char* const usual = route.messageType == XEnumMessageType::TO_MATCH
                                  ? "newMessageToMatch"
                                  : "secenArcherMessages_createNewMessage";
    appendItem<AddRow>({.maxWidth = room.w - 8,
                        .buttonName = "PLUS",
                        .caption = route.newButtonLabel.empty() ? tr(usual) : route.newButtonLabel,
                        .add = [this] { doNewMessage(); }},
                       {.x = 4});
    picker_ = appendItem<XDPickerMessages>({.maxWidth = room.w - 2,
                                            .maxHeight = room.h - headerHeight,
                                            .userUUID = db().currentUserUUID,
                                            .toUUID = *route.toUUID},
                                           {.y = headerHeight});
}

void XDWidgetMessages::doNewMessage() {
    // The message is created before the dialog opens, because its UUID is needed as the owner of
    // the picture. It is not saved until the dialog hands over its input.
    const auto message = XLogicMessage::newFor(route_.toUUID, route_.messageType);
    const auto send = [this, message](const std::string& words, const std::optional<Uuid>& picture) {
        message->content = words;
        message->mediaUUID = picture;
        message->save();
        // The list is given only the UUID, so the message is saved first.
        picker_->assertNewItem(message->uuid);
    };
    social::writeMessage(scope_, tr("newMessage"), message->uuid, send);
}

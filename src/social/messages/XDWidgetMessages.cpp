#include "social/messages/XDWidgetMessages.h"

#include "app/Navigation.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/rows/AddRow.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicMessage.h"
#include "social/messages/XDPickerMessages.h"

XDWidgetMessages::XDWidgetMessages(const Route& route, ui::Size room) : route_(route) {
    constexpr double headerHeight = 36;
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
    const auto message = XLogicMessage::newFor(route_.toUUID, route_.messageType);
    const auto send = [this, message](const std::string& text, const Ptr<XLogicMedia>& picture) {
        message->content = text;
        if (picture) message->mediaUUID = picture->uuid;
        message->save();
        picker_->assertNewItem(message->uuid);
    };
    nav().popup<XDisplayBlockingDialogTextAndImage>(scope_,
                                                    {.title = tr("newMessage"),
                                                     .mediaSubjectTypeEnum = XEnumMediaSubjectType::MESSAGE,
                                                     .mediaOwnerUUID = message->uuid,
                                                     .maxLength = validate::maxLengthMessage,
                                                     .callOnOk = send});
}

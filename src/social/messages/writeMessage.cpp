/*
 * Opens the dialog for text and a picture, and stands between it and the caller's handler. Input
 * with neither words nor a picture is refused with a notice and never reaches the handler;
 * otherwise the picture is reduced to its UUID, or to nothing.
 */
#include "social/messages/writeMessage.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "model/journal/XLogicMedia.h"

void social::writeMessage(Scope& owner, const std::string& title, const std::optional<Uuid>& pictureOwner,
                          std::function<void(const std::string&, const std::optional<Uuid>&)> send) {
    const auto take = [send = std::move(send)](const std::string& words, const Ptr<XLogicMedia>& picture) {
        const bool isEmpty = !picture && words.empty();
        isEmpty ? refuse(tr("social_emptyMessage"), 2000)
                : send(words, picture ? std::optional(picture->uuid) : std::nullopt);
        // Tells the dialog whether its input was accepted: false after a refusal, true once the
        // handler has run.
        return !isEmpty;
    };
    nav().popup<XDisplayBlockingDialogTextAndImage>(owner,
                                                    {.title = title,
                                                     .mediaSubjectTypeEnum = XEnumMediaSubjectType::MESSAGE,
                                                     .mediaOwnerUUID = pictureOwner,
                                                     .maxLength = validate::maxLengthMessage,
                                                     .callOnOk = take});
}

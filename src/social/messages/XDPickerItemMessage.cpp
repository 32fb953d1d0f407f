/*
 * Shows one message as a card, on the right for the reader's own messages and on the left for the
 * others, with the time, the text, the sender if known and a small picture if there is one. The
 * constructor gives the card a guessed height to start with, and content() supplies the real
 * parts. A tap on the picture opens it large, and selecting one's own card adds a tray with a
 * delete action.
 */
#include "social/messages/XDPickerItemMessage.h"

#include "XDCommon/media/CloudThumbnail.h"
#include "XDCommon/media/XDisplayShowImage.h"
#include "XDCommon/media/XDisplayShowMedia.h"
#include "XDCommon/media/fittedPicture.h"
#include "app/Navigation.h"
#include "app/look/covers.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "model/journal/XLogicMedia.h"
#include "platform/press.h"
#include "social/shownName.h"

namespace {

constexpr double headHeight = 16, lineHeight = 13.5, pictureSide = 40;

// Used until the card is drawn and measured. In UTF-8 only the first byte of each letter counts.
double guessedHeight(const XLogicMessage& message, double width) {
    constexpr double letterWidth = 6;
    // At a width of 300 a line holds (300 - 40) / 6 = 43.3 letters, or 41 beside a picture.
    const double lettersInLine = (width - (message.mediaUUID ? 54 : 40)) / letterWidth;
    double lines = 1, letters = 0;
    for (const char c : message.content) {
        letters += (c & 0xC0) != 0x80;
        // The letter that exceeds the limit ends the line: at 43.3 the breaks fall on letters 44
        // and 88, so 100 letters give 3 lines and a height of 16 + 40.5 = 56.5.
        if (c != '\n' && letters <= lettersInLine) continue;
        ++lines;
        letters = 0;
    }
    // A picture sets a least height of 48 below the head.
    return headHeight + std::max(lines * lineHeight, message.mediaUUID ? pictureSide + 8 : 0);
}

// A stored media record opens in the media viewer. Otherwise the image is looked up by id and its
// pixel size is read, because the image popup is told its width and height.
void showLarge(Scope& owner, const Uuid& picture) {
    if (const auto media = fetch<XLogicMedia>(picture))
        return void(nav().popup<XDisplayShowMedia>(owner, {.media = media}));
    const auto copy = XLogicMedia::findImage(picture);
    const auto pixels = copy ? machine().pictureSize(*copy) : std::nullopt;
    if (!pixels) return refuse();  // the picture has not arrived yet
    const ui::Size room{screenSize().w - 16, screenSize().h - 16};
    const ui::Size size = shrunkInto(room, {double((*pixels)[0]), double((*pixels)[1])});
    nav().popup<XDisplayShowImage>(owner, {.mediaUUID = picture, .width = size.w, .height = size.h});
}

// card is kept by reference and used on a later tap, so it must be a scope that lives as long as
// the picture does.
CardContent::Part pictureOf(const Uuid& picture, Scope& card) {
    return {std::string(picture.text()), {pictureSide + 4, pictureSide + 4}, [picture, &card] {
                const auto media = fetch<XLogicMedia>(picture);
                const ui::NodeRef frame = media ? ui::NodeRef(thumbnail(media, pictureSide))
                                                : std::make_shared<CloudThumbnail>(CloudThumbnail::Options{
                                                      .media = picture, .side = pictureSide});
                frame->name = "PICTURE";
                frame->hint = tr("picture");
                ui::onRelease(*frame, [picture, &card] { showLarge(card, picture); });
                return frame;
            }};
}

bool isFromReader(const XDPickerItemMessage::Options& options) {
    return (*options.msgDAO)->fromUUID == *options.userUUID;
}

}  // namespace

XDPickerItemMessage::XDPickerItemMessage(const Options& options)
    : ContentCard({.maxWidth = options.maxWidth - 20,
                   .maxHeight = 2 * lineHeight,
                   .style = isFromReader(options) ? styles::messageFromMe : styles::messageFromOther,
                   .stylePosition = isFromReader(options) ? Position::Right : Position::Left}),
      msgDAO_(options.msgDAO),
      isMine_(isFromReader(options)) {
    _onSizeChange({maxWidth(), guessedHeight(*msgDAO_, maxWidth())});
}

void XDPickerItemMessage::show(Ptr<XLogicMessage> message) {
    msgDAO_ = std::move(message);
    refresh();
}

CardContent XDPickerItemMessage::content() {
    constexpr double small = 9;
    // The card shows the present time until the message is sent, and then the time that the service gave it.
    if (!msgDAO_->serverUpdateSeconds)
        if (const auto now = fetchMessageDAO(uuid())) msgDAO_ = now;
    const auto sender = XLogicUser::fetchIfExists(msgDAO_->fromUUID);
    CardContent content{
        .date = utilsDate::formatted(msgDAO_->serverUpdateSeconds.value_or(Clock::epoch()), "%c"),
        .dateColor = "VERY_DARK_ORANGE",
        .lines = {{.text = msgDAO_->content, .color = "VERY_DARK_ORANGE", .isParagraph = true}},
        .hasTray = isMine_};
    // An unknown sender gives a card without a heading.
    if (sender)
        content.heading = {{tr("social_senderOfMessage", social::shownName(*sender)), small, ItalicFontName,
                            "VERY_DARK_ORANGE"}};
    if (msgDAO_->mediaUUID) content.side = {pictureOf(*msgDAO_->mediaUUID, scope_)};
    return content;
}

void XDPickerItemMessage::_assertionsForSelected() {
    if (!isMine_) return;
    selectionGroup().appendItem<XDisplayActionTray>({.name = "cardFavorite",
                                                     .rowWidth = maxWidth(),
                                                     .actions = {{"DELETE", [this] { deleteMessage(); }}}});
}

void XDPickerItemMessage::deleteMessage() {
    confirm(scope_, tr("deleteMessage"), [this] {
        // The record is looked up again by id, since it may have gone while the question was open.
        // The card is removed only after the record is erased.
        const auto message = fetch<XLogicMessage>(uuid());
        if (!message) return refuse();
        message->erase();
        remove();
    });
}

/*
 * Turns a journal entry into the content of its card. All types get a title, a date and an icon;
 * the form from `kindOf` then decides on the lines below and on whether there is a picture or a
 * measured value. Missing values and unknown subtypes get a replacement text or an empty one, so
 * an incomplete entry still has a card.
 */
#include "journal/entries/entryContent.h"

#include "XDCommon/media/CloudThumbnail.h"
#include "XDCommon/media/XDisplayShowMedia.h"
#include "XDCommon/media/fittedPicture.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "journal/entries/entryKinds.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "platform/press.h"

namespace journal {
namespace {

constexpr double pictureSide = 50;
constexpr ui::Size pictureFrame{54, 54};

CardContent::Part pressablePicture(const Uuid& id, std::function<ui::NodeRef()> make,
                                   std::function<void()> action) {
    // The part keeps copies of `make` and `action`, since the frame is built only when the card
    // calls this function.
    return {std::string(id.text()), pictureFrame, [=] {
                const ui::NodeRef frame = make();
                frame->name = "PICTURE";
                frame->hint = tr("picture");
                ui::onRelease(*frame, action);
                return frame;
            }};
}

std::vector<CardContent::Part> pictureOf(const XLogicLogEntry& entry, Scope& card) {
    // Media found through the entry comes first, and a tap opens it. The closures hold the media
    // by pointer, while `card` is held by reference and must outlive them.
    if (const auto media = entry.media())
        return {pressablePicture(
            media->uuid, [media] { return thumbnail(media, pictureSide); },
            [media, &card] { nav().popup<XDisplayShowMedia>(card, {.media = media}); })};
    // Without such media, the description stored in the entry is enough for a cloud thumbnail with
    // the right proportions. A tap on it is refused.
    if (const auto remote = entry.mediaData)
        return {pressablePicture(
            remote->uuid,
            [remote] {
                return std::make_shared<CloudThumbnail>(
                    CloudThumbnail::Options{.media = remote->uuid,
                                            .side = pictureSide,
                                            .measures = {remote->width * 1., remote->height * 1.}});
            },
            [] { refuse(); })};
    return {};
}

CardContent::Line commentOf(const XLogicLogEntry& entry, double fontSize = 11) {
    return {.text = entry.comment.value_or(""),
            .fontSize = fontSize,
            .font = ItalicFontName,
            .isParagraph = true};
}

std::string exerciseText(const XLogicLogEntry& entry) {
    // A missing or unknown subtype is shown as `other`, and a missing number as 0.
    const auto kind = findEnum<LogEntryExerciseType>(entry.subType.value_or(""));
    return tr("xdLogEntryExercise_exerciseText", entry.intValue.value_or(0),
              getDisplayString(kind.value_or(LogEntryExerciseType::other)));
}

std::string shotsText(const XLogicLogEntry& entry) {
    const int count = entry.intValue.value_or(0);
    // Unlike an exercise, shots of an unknown kind are not given a replacement kind: the text then
    // has the count alone.
    const auto kind = findEnum<LogEntryShotType>(entry.subType.value_or(""));
    return kind ? tr("xdLogEntryShots_shotCount", count, getDisplayString(*kind))
                : tr("journal_shots", count);
}

std::string setupText(const XLogicLogEntry& entry) {
    const auto setup = fetch<XLogicEquipConfig>(entry.recordUUID);
    // An entry without a setup that can be fetched gets an empty line.
    return setup ? tr("labelAndValue", tr("equipmentSetup"), setup->getDisplayString()) : "";
}

std::string titleText(const XLogicLogEntry& entry) {
    const std::string type = getDisplayString(entry.logEntryTypeEnum);
    // Only an entry with a titled record gets the form of label and value; otherwise the type is
    // the whole title.
    const auto record = entry.getProxiedObjectTitleString();
    return record ? tr("labelAndValue", type, *record) : type;
}

// A long comment needs the room of the icon, which then becomes a watermark.
void addTypeIcon(CardContent& content, const XLogicLogEntry& entry) {
    constexpr std::size_t fewLines = 140;  // bytes
    const std::string icon(getWaterMarkImagePath(entry.logEntryTypeEnum));
    // A comment of exactly 140 bytes keeps the icon beside it. The size counts bytes, not letters:
    // 71 letters of two bytes each make 142, and the icon becomes a watermark.
    if (entry.comment && entry.comment->size() > fewLines)
        content.watermarks = {CardContent::image(icon, {44, 44}, .09)};
    else
        content.picture = CardContent::image(icon, {32, 32}, .7);
}

}  // namespace

CardContent contentOf(const XLogicLogEntry& entry, Scope& card) {
    CardContent content{.heading = {{titleText(entry), 14, BoldFontName}},
                        .date = utilsDate::formatted(entry.date, "%b %d, %Y %H:%M")};
    addTypeIcon(content, entry);
    // There is no default case, so a new form needs its own case here, or its cards would show
    // only the title, date and icon.
    switch (kindOf(entry.logEntryTypeEnum).form) {
        case EntryKind::Note:
            content.side = pictureOf(entry, card);
            content.lines = {commentOf(entry)};
            break;
        case EntryKind::Measurement:
            content.heading.push_back({entry.getMeasurementString(), 12, BoldFontName, "DARKER_ORANGE"});
            content.side = pictureOf(entry, card);
            content.lines = {commentOf(entry)};
            break;
        // Exercises and shots leave `side` empty, as their dialogs take no picture.
        case EntryKind::Exercise:
            content.lines = {{exerciseText(entry), 12, ItalicFontName}, commentOf(entry, 12)};
            break;
        case EntryKind::Shots:
            content.lines = {{shotsText(entry), 12, ItalicFontName},
                             {setupText(entry), 11, ItalicFontName},
                             commentOf(entry)};
            break;
    }
    return content;
}

}  // namespace journal

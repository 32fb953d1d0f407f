/*
 * Shows the picture of one end and lets the archer replace, delete or share it. The end and its
 * media are looked up again for each action, and updatePicture brings picture_, the drawing, the
 * share buttons and the quick tab in line with what it finds. Changes first pass endToChange,
 * which refuses when the end is locked or gone. A new picture is captured completely before
 * replace erases the old one, so a cancelled capture loses nothing.
 */
#include "journal/gallery/XDWidgetEndSetMedia.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/media/fittedPicture.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "journal/gallery/erasePicture.h"
#include "model/scoring/XLogicEnd.h"
#include "platform/sys.h"
#include "sharing/results/utilsSocial.h"

namespace {

constexpr double buttonRowHeight = 50, areaMargin = 10, buttonEdge = 40, buttonGap = 8;

// Made for the top-left corner of a photo of that size. On a small photo, the caption shrinks.
ui::NodeRef photoCaption(const std::string& text, ui::Size size) {
    // A photo of 120 by 80 gives a scale of min(1, 0.5, 1) = 0.5. The caption is then laid out for
    // 240 by 160 and drawn at half size, which fits the photo again.
    constexpr ui::Size smallest{240, 80};  // a photo on which it need not shrink
    const double scale = std::min({1., size.w / smallest.w, size.h / smallest.h});
    const ui::Size photo{size.w / scale, size.h / scale};
    const auto words = ui::text(
        {.text = text, .at = {8, 8, ui::TopLeft}, .fontSize = 11, .width = photo.w / 2, .color = "WHITE"});
    // The clip has the unscaled size too, since the scale set below applies to the whole group.
    const auto caption = ui::group({.clip = photo});
    caption->add(ui::box({.at = {4, 4, ui::TopLeft},
                          .size = {photo.w / 2 + 8, words->size().h + 8},
                          .corner = 5,
                          .fill = {"BLACK", .55},  // makes white text readable on a white face
                          .line = {"GRAY_MEDIUM", .2},
                          .lineWidth = 2}));
    caption->add(words);
    for (const ui::Prop axis : {ui::Prop::XScale, ui::Prop::YScale}) caption->set(axis, scale);
    return caption;
}

}  // namespace

// A room of 320 by 400 leaves an area of 300 by 330, whose centre is at y = 50 + 10 + 165 = 225.
// updatePicture comes last because it uses both social_ and shown_.
XDWidgetEndSetMedia::XDWidgetEndSetMedia(const Route& route, ui::Size room)
    : endUUID_(*route.setEnd), area_{room.w - 2 * areaMargin, room.h - buttonRowHeight - 2 * areaMargin} {
    // The edit buttons are decided once, here. An end that is locked later keeps them, which is
    // why their actions check the lock again.
    if (const auto end = currentEnd(); end && !end->isLocked()) addEditGroup();
    addSocialGroup(room.w - 4);
    const ui::Place middle{room.w / 2, buttonRowHeight + areaMargin + area_.h / 2};
    add(ui::box({.at = middle, .size = {area_.w + 8, area_.h + 8}, .corner = 2, .fill = "BLACK"}));
    shown_ = add(ui::group({.x = middle.x, .y = middle.y}));
    updatePicture();
}

void XDWidgetEndSetMedia::addEditGroup() {
    const auto row = appendItem<XDLayoutHorizontal>({.xItemGap = buttonGap}, {.x = 4, .y = 10});
    const auto button = [&row](const char* name, ReleaseAction action) {
        row->appendItem(XDButton::getButton(name, std::move(action), {.size = buttonEdge}));
    };
    if (sys::has(sys::Source::Camera))
        button("CAMERA", [this] { newPicture(utilsMedia::newPictureFromCamera); });
    button("GALLERY", [this] { newPicture(utilsMedia::newPictureFromGallery); });
    button("DELETE", [this] { pictureDelete(); });
}

void XDWidgetEndSetMedia::addSocialGroup(double right) {
    // Fetched at each press, because picture_ changes while the buttons stay.
    const auto media = [this] { return fetch<XLogicMedia>(picture_); };
    const std::pair<const char*, std::function<void()>> buttons[] = {
        {"FACEBOOK", [this, media] { posts_.toFacebook(media()); }},
        {"TWITTER", [this, media] { posts_.toTwitter(media()); }},
        {"EMAIL", [media] { utilsSocial::onEmailSnapshot(media()); }}};
    // Three buttons and two gaps, 3 * 40 + 2 * 8 = 136, so that the row ends at right. A fourth
    // button needs this changed too.
    const double width = 3 * buttonEdge + 2 * buttonGap;
    social_ = appendItem<XDLayoutHorizontal>({.xItemGap = buttonGap}, {.x = right - width, .y = 10});
    for (const auto& [name, action] : buttons)
        social_->appendItem(XDButton::getButton(name, action, {.size = buttonEdge}));
}

void XDWidgetEndSetMedia::updatePicture() {
    const auto end = currentEnd();
    // Remembers what the end claimed before the fetch, to tell a lost picture from one that was
    // never taken.
    const bool isRecorded = end && end->hasPhoto();
    const auto media = isRecorded ? end->fetchMedia() : nullptr;  // deletes the record if its file is lost
    picture_ = media ? std::optional(media->uuid) : std::nullopt;
    shown_->clear();
    social_->visible(media != nullptr);
    if (media) {
        const ui::Size size = fittedInto(area_, sizeOf(*media));
        shown_->add(pictureOf(*media, {}, size))->name = "PICTURE";
    } else {
        // Corrects the end, which still claims a photo that can no longer be shown.
        if (isRecorded) end->notifyHasNotPict();
        shown_->add(ui::box({.size = area_, .fill = "WHITE"}));
        shown_->add(ui::text({.text = isRecorded ? tr("picture_lost") : tr("xdSliderPanelPicture_empty"),
                              .font = ItalicFontName,
                              .fontSize = 14,
                              .width = area_.w - 20,
                              .align = ui::Align::Centre,
                              .color = "BLACK"}));
    }
    // Asks the end once more, as the correction above may have changed the answer.
    gQuickTabs().setEndHasPicture(end && end->hasPhoto());
}

void XDWidgetEndSetMedia::newPicture(void (*from)(Scope&, utilsMedia::NewPicture)) {
    if (!endToChange()) return;
    // Refreshes picture_, so that the uuid copied next is that of a picture which still exists.
    updatePicture();
    const std::optional<Uuid> before = picture_;
    from(scope_,
         {.archerUUID = db().currentUserUUID,
          .subjectEnum = XEnumMediaSubjectType::END_MEDIA,
          .owningRecordUUID = endUUID_,
          .successCallback = [this, before](const Ptr<XLogicMedia>& taken) { replace(before, *taken); },
          .imageChromeFunction = [this](const ui::NodeRef& photo) { return addPhotoCaption(photo); }});
}

Ptr<ui::Group> XDWidgetEndSetMedia::addPhotoCaption(const ui::NodeRef& photo) const {
    const auto framed = utilsMedia::photoOverlayQELWatermark(photo);
    // Added after the watermark, so the caption is fitted to the size of the framed photo. If the
    // end is gone, the photo just has no caption.
    if (const auto end = currentEnd()) framed->add(photoCaption(end->getPhotoCaption(), framed->size()));
    return framed;
}

void XDWidgetEndSetMedia::replace(const std::optional<Uuid>& before, XLogicMedia& taken) {
    // The end may have been locked or deleted while the picker was open. The new picture then has
    // no place, and its record is erased again.
    if (const auto end = endToChange()) {
        // The order matters: erasePicture tells the end that it has no picture, so notifyHasPict
        // has to follow it.
        if (before) journal::erasePicture(*before);
        end->notifyHasPict();
    } else {
        taken.erase();
    }
    updatePicture();
}

void XDWidgetEndSetMedia::pictureDelete() {
    if (!endToChange()) return;
    updatePicture();
    if (!picture_) return refuse();
    // Copies the uuid, since picture_ may change before the archer confirms.
    confirm(scope_, tr("deletePicture"), [this, uuid = *picture_] {
        journal::erasePicture(uuid);
        updatePicture();
    });
}

Ptr<XLogicEnd> XDWidgetEndSetMedia::currentEnd() const {
    return XLogicEnd::fetchEndIfExists(endUUID_);
}

Ptr<XLogicEnd> XDWidgetEndSetMedia::endToChange() const {
    const auto end = currentEnd();
    if (end && !end->isLocked()) return end;
    // The reason is read only from an end that exists and is locked.
    refuse(end ? *end->whyLocked() : "");
    return nullptr;
}

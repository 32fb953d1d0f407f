/*
 * Shows a record's picture on a button plate. Each of the two setters looks up a medium in the
 * model and passes its identifier, or none, through `updateImage` to `picture_`. The default tap
 * asks `picture_` for that identifier again, so no second copy of it is kept here.
 */
#include "XDCommon/media/XDProfileButton.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/media/PictureOrPlaceholder.h"
#include "XDCommon/media/XDisplayShowImage.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicUser.h"

XDProfileButton::XDProfileButton(const Options& options) : XD(options.box), size_(options.size) {
    // An empty callback, which is what `DEFAULT` is, selects the built-in action.
    const ReleaseAction action =
        options.actionCallback ? options.actionCallback : ReleaseAction([this] { doDefaultTapAction(); });
    const auto plate = appendItem(XDButton::getButton("BLANK", action, {.size = size_}));
    plate->name = "PROFILE";
    plate->hint = tr("picture");
    // The picture belongs to the plate, so that both shrink under the finger.
    constexpr double rim = 5;
    // With a size of 60 the picture is 50 units wide and starts at (5, 5).
    picture_ = plate->add<PictureOrPlaceholder>({{size_ - 2 * rim, size_ - 2 * rim}}, ui::Point{rim, rim});
}

void XDProfileButton::setArcherUUID(const std::optional<Uuid>& userUUID) {
    const auto user = XLogicUser::fetchIfExists(userUUID);
    // An unknown user and a user without a picture both end as no medium, which leaves the
    // placeholder.
    updateImage(user ? user->getProfileMediaUUID() : std::nullopt, {XLogicMedia::unknownMediaFilenameUser});
}

void XDProfileButton::setUUID(const std::optional<Uuid>& record) {
    const auto media = XLogicMedia::fetchNewestMediaItemForOwningObject(record);
    updateImage(media ? std::optional(media->uuid) : std::nullopt,
                {XLogicMedia::unknownMediaFilenameUnknown});
}

void XDProfileButton::updateImage(const std::optional<Uuid>& media, const File& placeholder) {
    picture_->show(media, placeholder);
    visible(true);
}

void XDProfileButton::doDefaultTapAction() {
    if (!picture_->mediaUUID()) return refuse();
    nav().popup<XDisplayShowImage>(nav().showing(), {picture_->mediaUUID()});
}

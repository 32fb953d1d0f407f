#include "XDCommon/media/XDProfileButton.h"

#include "XDCommon/buttons/XDButton.h"
#include "base/Notices.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicUser.h"

XDProfileButton::XDProfileButton(const Options& options) : XD(options.box), size_(options.size) {
    const ReleaseAction action =
        options.actionCallback ? options.actionCallback : ReleaseAction([this] { doDefaultTapAction(); });
    plate_ = appendItem(XDButton::getButton("BLANK", action, {.size = size_}));
    plate_->name = "PROFILE";
}

void XDProfileButton::setArcherUUID(const std::optional<Uuid>& userUUID) {
    const auto user = XLogicUser::fetchIfExists(userUUID);
    updateImage(user ? user->getProfileMediaUUID() : std::nullopt, {XLogicMedia::unknownMediaFilenameUser});
}

void XDProfileButton::setUUID(const std::optional<Uuid>& record) {
    const auto media = XLogicMedia::fetchNewestMediaItemForOwningObject(record);
    updateImage(media ? std::optional(media->uuid) : std::nullopt,
                {XLogicMedia::unknownMediaFilenameUnknown});
}

void XDProfileButton::updateImage(const std::optional<Uuid>& media, const File& placeholder) {
    mediaUUID_ = media;
    scope_.clear();  // what is still on its way is no longer wanted
    const auto file =
        XLogicMedia::getOrRequestImage(media, scope_, [this](const File& copy) { showPicture(copy); });
    if (!file || !showPicture(*file)) showPicture(placeholder);
    visible(true);
}

// On the plate, so that it gives way under the finger with it.
bool XDProfileButton::showPicture(const File& file) {
    constexpr double rim = 5;
    const double side = size_ - 2 * rim;
    const auto picture =
        ui::image({.file = file, .at = {rim, rim, ui::TopLeft}, .size = ui::Size{side, side}});
    if (!picture->loaded()) return false;
    if (picture_) picture_->remove();
    picture_ = plate_->add(picture);
    picture_->name = file.path;
    return true;
}

void XDProfileButton::doDefaultTapAction() const {
    if (!mediaUUID_) return refuse();
    notices().playSound("click");  // TODO: enlarge the picture, once the journal brings a pop-up for that
}

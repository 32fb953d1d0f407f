#pragma once

#include <functional>
#include <optional>

#include "base/Scope.h"
#include "model/journal/XLogicMedia.h"
#include "platform/Group.h"

// Makes pictures: a photo from the library or the camera becomes a saved record with its two files.
namespace utilsMedia {

struct NewPicture {
    std::optional<Uuid> archerUUID{};
    XEnumMediaSubjectType subjectEnum = XEnumMediaSubjectType::UNTAGGED;
    std::optional<Uuid> owningRecordUUID{};
    Required<std::function<void(const Ptr<XLogicMedia>&)>> successCallback;
    // Adds to the photo, for example a watermark. The result is stored instead of the photo.
    std::function<Ptr<ui::Group>(const ui::NodeRef& photo)> imageChromeFunction{};
    bool forceToSquare = false;  // the archer cuts a square out of it first
    bool isDraft = false;        // no record is saved: the caller saves it or deletes the files
};

// Both return at once. A failure is shown to the archer. After one, or if `owner` is deleted first, nothing
// is left behind.
void newPictureFromGallery(Scope& owner, NewPicture);
void newPictureFromCamera(Scope& owner, NewPicture);

Ptr<ui::Group> photoOverlayQELWatermark(const ui::NodeRef& photo);  // adds a frame and the app's name
// Draws into its file that it is missing.
void drawMissingPicture(const XLogicMedia&);

}  // namespace utilsMedia

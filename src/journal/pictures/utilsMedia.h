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
    // Puts the photo among other things, such as a watermark. The result is stored in place of the photo.
    std::function<Ptr<ui::Group>(const ui::NodeRef& photo)> imageChromeFunction{};
    bool forceToSquare = false;  // the archer cuts a square out of it first
    bool isDraft = false;        // only its files are there: whoever gets it saves it, or deletes them
};

// Both return at once. What fails is told to the archer; then, and when `owner` ends first, nothing is left.
void newPictureFromGallery(Scope& owner, NewPicture);
void newPictureFromCamera(Scope& owner, NewPicture);

Ptr<ui::Group> photoOverlayQELWatermark(const ui::NodeRef& photo);  // in a frame, with the app's name on it
void drawMissingPicture(const XLogicMedia&);                        // into its file: a panel that says so

}  // namespace utilsMedia

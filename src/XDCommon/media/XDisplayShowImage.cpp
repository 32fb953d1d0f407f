/*
 * Builds a framed picture in the middle of the screen, with a placeholder for a missing one.
 */
#include "XDCommon/media/XDisplayShowImage.h"

#include "XDCommon/media/PictureOrPlaceholder.h"
#include "app/look/covers.h"
#include "model/journal/XLogicMedia.h"
#include "platform/shapes.h"

using toolkit::PictureView;

XDisplayShowImage::XDisplayShowImage(const Options& options) : PictureView({"WHITE", .8}) {
    const ui::Size size{options.width, options.height};
    const ui::Place centre = screenCentre();
    // The frame goes in first, to lie beneath the picture. At 150 units it measures 158, which
    // leaves a rim of 4.
    add(ui::box({.at = centre, .size = {size.w + 8, size.h + 8}, .corner = 2, .fill = "BLACK"}));
    add<PictureOrPlaceholder>({size}, ui::Point{centre.x - size.w / 2, centre.y - size.h / 2})
        ->show(options.mediaUUID, {XLogicMedia::unknownMediaFilenameUser});
}

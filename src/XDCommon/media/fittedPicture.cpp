/*
 * Calculates sizes that keep a picture's proportions and makes image nodes from media records.
 * `thumbnail` combines the other helpers: the measures of the record are fitted into a square, and
 * `pictureOf` loads the file at that size.
 */
#include "XDCommon/media/fittedPicture.h"

#include <algorithm>

#include "model/journal/XLogicMedia.h"

ui::Size fittedInto(ui::Size room, ui::Size size) {
    if (size.w <= 0 || size.h <= 0) size = {1, 1};  // the service may not know the measures
    // The tighter side decides: 600 x 200 in a room of 300 x 200 gives min(0.5, 1), so 300 x 100.
    const double factor = std::min(room.w / size.w, room.h / size.h);
    return {size.w * factor, size.h * factor};
}

ui::Size shrunkInto(ui::Size room, ui::Size size) {
    // Unknown measures never count as fitting. They go on to `fittedInto`, which makes them a
    // square.
    const bool fits = size.w > 0 && size.h > 0 && size.w <= room.w && size.h <= room.h;
    return fits ? size : fittedInto(room, size);
}

ui::Size sizeOf(const XLogicMedia& media) {
    return {double(media.width), double(media.height)};
}

Ptr<ui::Image> pictureOf(const XLogicMedia& media, ui::Place at, ui::Size size) {
    File file = media.mediaTypeEnum == XEnumMediaType::VIDEO ? media.getIconPath() : media.getPath();
    auto picture = ui::image({.file = file, .at = at, .size = size});
    if (!picture->loaded()) {
        file = {XLogicMedia::unknownMediaFilenameUnknown};
        // For a wanted size of 100 x 50 the placeholder is 50 x 50.
        picture = ui::image({.file = file, .at = at, .size = fittedInto(size, {1, 1})});
    }
    picture->name = file.path;
    return picture;
}

Ptr<ui::Group> thumbnail(const Ptr<XLogicMedia>& media, double side) {
    const double plate = side + 4;
    const ui::Place middle{plate / 2, plate / 2};
    const auto group = ui::group();
    group->add(ui::box({.at = middle, .size = {plate, plate}, .corner = 2, .fill = "BLACK"}));
    if (media) group->add(pictureOf(*media, middle, fittedInto({side, side}, sizeOf(*media))));
    return group;
}

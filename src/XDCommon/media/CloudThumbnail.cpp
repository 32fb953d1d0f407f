/*
 * Puts up the empty plate at once and adds the picture to it through `draw`, either right away if
 * the file is there or when the request delivers it.
 */
#include "XDCommon/media/CloudThumbnail.h"

#include "XDCommon/media/fittedPicture.h"
#include "base/Machine.h"
#include "model/journal/XLogicMedia.h"

CloudThumbnail::CloudThumbnail(const Options& options) {
    const auto plate = add(thumbnail(nullptr, options.side));
    const auto draw = [plate, side = options.side, measures = options.measures](const File& file) {
        // The file is only measured if the caller gave no width.
        const auto pixels = measures.w > 0 ? std::nullopt : machine().pictureSize(file);
        const ui::Size size = pixels ? ui::Size{double((*pixels)[0]), double((*pixels)[1])} : measures;
        const double middle = side / 2 + 2;
        plate->add(ui::image({.file = file, .at = {middle, middle}, .size = fittedInto({side, side}, size)}));
    };
    if (const auto file = XLogicMedia::getOrRequestImage(*options.media, scope_, draw)) draw(*file);
}

/*
 * Gives the rest of the program access to the one stage: its layers, its area and what surrounds
 * it, and pictures of it or of a single node.
 */
#include "platform/screen.h"

#include "platform/inside/Stage.h"
#include "platform/inside/UsedSpace.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/pictureFiles.h"

namespace ui {

Group& layer(Layer layer) {
    return Stage::get().layer(layer);
}
bool takeShape() {
    return Stage::get().takeHeight();
}

Area screen() {
    return Stage::get().area();
}
void surroundings(Paint paint) {
    Stage::get().surroundings(std::move(paint));
}
Rect clearPlaceFor(Rect wanted) {
    return UsedSpace().clearPlaceFor(wanted);
}

std::shared_ptr<Image> capture(Rect part, std::optional<double> pixelsPerUnit) {
    const double scale = pixelsPerUnit.value_or(screen().pixelsPerUnit);
    // The size stays in units, so a higher scale adds pixels without enlarging the image. Its
    // position is the centre of the part.
    return image(pictureOf(Stage::get().drawn(part, scale), {part.w, part.h}),
                 {part.x + part.w / 2, part.y + part.h / 2});
}

bool saveJpeg(Node& node, const File& file, std::optional<double> pixelsPerUnit, double quality) {
    const QImage image = Stage::drawn(node, pixelsPerUnit.value_or(screen().pixelsPerUnit));
    // Rounds to a whole percentage, since .29 * 100 lies just below 29 and would be cut to 28.
    return saveJpeg(image, file, int(quality * 100 + .5));
}

}  // namespace ui

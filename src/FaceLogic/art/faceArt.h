#pragma once

#include <string_view>

#include "platform/shapes.h"

namespace faces {
class FaceGeometry;
}

class XLogicScoringStyle;

// Faces are painted from the numbers that score them, into a square of any side. As on paper, a line lies
// within the zone that it bounds: a shaft that touches it scores the higher value.
namespace faceArt {

// Zones that do not count in the style are faded.
void paint(ui::Pen&, double side, const faces::FaceGeometry&, const XLogicScoringStyle* = nullptr);
void paintPlate(ui::Pen&, double side, const faces::FaceGeometry&);  // the background of a faded face

// For cards and pickers: a 3D target or a paper animal is shown as the whole animal.
void paintPicture(ui::Pen&, double side, std::string_view type);

}  // namespace faceArt

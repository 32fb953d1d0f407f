#pragma once

#include <string>
#include <string_view>

#include "FaceLogic/rules/zoneFaces.h"
#include "platform/shapes.h"

// Paints the animals of 3D targets and paper faces, with their scoring zones.
namespace animalArt {

ui::Rgba colorOf(faces::Zone);

// A face of this type as a whole animal, for cards and pickers. false: the type has no animal.
bool paintFace(ui::Pen&, double side, std::string_view type);

// What is shown in place of a manufacturer's photo: "deer/LEFT/picture", "deer/LEFT/icon", or only the zones
// of a face, as in "deer/LEFT/3D IBO". false: there is no such animal.
bool paint(ui::Pen&, double side, const std::string& name);

}  // namespace animalArt

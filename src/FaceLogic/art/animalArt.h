#pragma once

#include <string>
#include <string_view>

#include "FaceLogic/rules/zoneFaces.h"
#include "platform/shapes.h"

// The animals that are shot at, and where on each its zones lie.
namespace animalArt {

ui::Rgba colorOf(faces::Zone);

// A type of face as a whole animal, for cards and pickers; false: it is none.
bool paintFace(ui::Pen&, double side, std::string_view type);

// What stands in for a maker's photo, by the facts that it shows: "deer/LEFT/picture", "deer/LEFT/icon", and
// "deer/LEFT/3D IBO", the zones of that face alone. False: no such animal.
bool paint(ui::Pen&, double side, const std::string& name);

}  // namespace animalArt

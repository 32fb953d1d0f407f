#pragma once

#include <functional>
#include <vector>

#include "model/scoring/shots/PlottedShot.h"
#include "platform/geometry.h"

namespace faces {

using PlottedShots = std::vector<PlottedShot>;

// At most 1000 shots: of more, every second, third and so on. Each spot and each slot is counted separately:
// arrows are shot in turn, so every third shot at a triple face would be on the same spot.
PlottedShots thinned(const PlottedShots&, const std::function<int(const PlottedShot&)>& slotOf = {});

// The centre of an aspect's face, and of a slot, from the middle of the plot's top edge. `air` moves a face
// outwards from its quarter of the square.
ui::Point aspectPlace(Aspect, double plotDiameter, double air);
ui::Point slotPlace(int number, double plotDiameter);
double slotRowsHeight(int slots);

}  // namespace faces

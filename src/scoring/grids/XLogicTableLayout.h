#pragma once

#include "model/grids/Grid.h"
#include "platform/Node.h"

namespace XLogicTableLayout {

// Paints all cells as one drawing, beneath the grid's note if it has one. It stands with its top-left corner
// at 0, 0. Throws when a row has more columns than there are widths.
ui::NodeRef createGrid2(const Grid&);

// No wider than `width`. Each column gives by what its texts can spare.
Grid narrowed(Grid, double width);

}  // namespace XLogicTableLayout

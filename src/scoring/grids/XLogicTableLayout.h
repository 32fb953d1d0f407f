#pragma once

#include "model/grids/Grid.h"
#include "platform/Node.h"

namespace XLogicTableLayout {

// Paints all cells as one drawing, below the note if the grid has one. Its top-left corner is the origin.
// Throws when a row has more columns than there are widths.
ui::NodeRef createGrid2(const Grid&);

// Makes the grid fit into `width`. The columns with the most room around their texts shrink most.
Grid narrowed(Grid, double width);

}  // namespace XLogicTableLayout

#pragma once

#include "base/basics.h"
#include "platform/shapes.h"

class XLogicMedia;

ui::Size fittedInto(ui::Size room, ui::Size);  // as large as it can be there, in its own proportions
ui::Size shrunkInto(ui::Size room, ui::Size);  // the same, but never enlarged

ui::Size sizeOf(const XLogicMedia&);  // as recorded, a pixel for a unit

// The picture of a record, or a video's icon, at that size. A square placeholder stands in the same room if
// the file is lost or damaged.
Ptr<ui::Image> pictureOf(const XLogicMedia&, ui::Place, ui::Size);

// On a black plate that is 2 units larger on each side, with the top-left corner at the origin. nullptr: the
// bare plate.
Ptr<ui::Group> thumbnail(const Ptr<XLogicMedia>&, double side = 50);

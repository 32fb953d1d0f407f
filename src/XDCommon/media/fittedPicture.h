#pragma once

#include "base/basics.h"
#include "platform/shapes.h"

class XLogicMedia;

ui::Size fittedInto(ui::Size room, ui::Size);  // as large as it can be there, in its own proportions
ui::Size shrunkInto(ui::Size room, ui::Size);  // the same, but never enlarged

// The picture of a record at that size; a square placeholder in the same room if its file is lost.
Ptr<ui::Image> pictureOf(const XLogicMedia&, ui::Place, ui::Size);

// On a black plate that is 2 units larger on each side, with the top-left corner at the origin. nullptr: the
// bare plate.
Ptr<ui::Group> thumbnail(const Ptr<XLogicMedia>&, double side = 50);

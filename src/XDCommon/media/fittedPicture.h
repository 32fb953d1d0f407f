#pragma once

#include "base/basics.h"
#include "platform/shapes.h"

class XLogicMedia;

ui::Size fittedInto(ui::Size room, ui::Size);  // as large as the room allows, in its own proportions
ui::Size shrunkInto(ui::Size room, ui::Size);  // the same, but never enlarged

ui::Size sizeOf(const XLogicMedia&);  // as its record has it; a pixel becomes a unit

// The picture of a record, or the icon of a video, at that size. If the file is lost or damaged, a square
// placeholder takes its room.
Ptr<ui::Image> pictureOf(const XLogicMedia&, ui::Place, ui::Size);

// The same on a black plate that is 2 units larger on each side. nullptr gives the bare plate.
Ptr<ui::Group> thumbnail(const Ptr<XLogicMedia>&, double side = 50);

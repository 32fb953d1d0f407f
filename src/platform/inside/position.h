#pragma once

#include "platform/Node.h"

// How objects lie on the stage.
namespace ui {

bool isWithin(const Node&, const Node& group);  // also if they are the same
bool isBehind(const Node&, const Node& other);  // painted before it; neither stands in the other
Rect visiblePart(const Node&);                  // what its clips and the screen leave of it
Rect wholeScreen();
bool fillsScreen(const Rect&);

}  // namespace ui

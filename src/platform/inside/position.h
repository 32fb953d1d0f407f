#pragma once

#include "platform/Node.h"

// How objects lie on the stage.
namespace ui {

bool isWithin(const Node&, const Node& group);  // also if they are the same
bool isBehind(const Node&, const Node& other);  // it is painted earlier; neither may contain the other
Rect visiblePart(const Node&);                  // the part that its clips and the screen leave visible
Rect wholeScreen();
bool fillsScreen(const Rect&);

}  // namespace ui

#pragma once

#include "platform/Node.h"

namespace ui {

// Scrolls what is around the holder of the keyboard, else the largest that there is. False: this key (of Qt)
// does not scroll, or nothing goes that way.
bool scrollByKey(int key, const NodeRef& holder);

}  // namespace ui

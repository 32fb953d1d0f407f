#pragma once

#include <functional>

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// Calls for each typed digit, letter and sign, and for Backspace, as long as the result is held and a finger
// could reach the object. Text inputs, and the control with the keyboard's mark, come first.
[[nodiscard]] Hold onTyping(const Node&, std::function<bool(const Key&)>);

void bringIntoView(const Node&);  // scrolls whatever is around it

void removeFrame();  // around the control that has the keyboard, as if a finger had used it

}  // namespace ui

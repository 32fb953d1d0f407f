#pragma once

#include <functional>

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// Calls for each typed digit, letter and sign, and for Backspace, as long as the result is held and a finger
// could reach the object. Text inputs, and the control with the keyboard's mark, come first.
// With `takeBack`, all else that is typed goes on in the window's text. That calls it first if the object has
// just taken digits: they may have been the beginning of "3x10". True: they were, and are taken back.
[[nodiscard]] Hold onTyping(const Node&, std::function<bool(const Key&)>,
                            std::function<bool()> takeBack = {});

// Whether the key that `onTyping` tells now follows the last one at once: without a pause, and without a Tab,
// Return, arrow or touch in between.
bool goesOnTyping();

void bringIntoView(const Node&);  // scrolls whatever is around it

void removeFrame();  // around the control that has the keyboard, as if a finger had used it

}  // namespace ui

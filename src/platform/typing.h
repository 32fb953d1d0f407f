#pragma once

#include <functional>

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// Calls for each typed digit, letter and sign, and for Backspace, as long as the result is held and a finger
// could reach the object. Text inputs, and the control with the keyboard's mark, come first.
// What `type` refuses begins the window's text, if that has not had the keyboard yet. With `write` that text
// always goes on, and gets what this returns: "6 ", when the blank shows that the 6 was no number. Empty:
// nothing yet.
[[nodiscard]] Hold onTyping(const Node&, std::function<bool(const Key&)> type,
                            std::function<std::string(const std::string& coming)> write = {});

void bringIntoView(const Node&);  // scrolls whatever is around it

void removeFrame();  // around the control that has the keyboard, as if a finger had used it

}  // namespace ui

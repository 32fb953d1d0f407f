#pragma once

#include <functional>

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// Hears each digit and letter that no text takes, nor anything that is framed, while the answer is held and a
// finger could reach the object.
[[nodiscard]] Hold onTyping(const Node&, std::function<bool(const Key&)>);

void bringIntoView(const Node&);  // scrolls whatever is around it

}  // namespace ui

#pragma once

#include <functional>

#include "base/Scope.h"
#include "platform/Paint.h"

namespace utilsColorPicker {

// A colour square, a hue bar and an alpha bar over the screen. A tap beside them or the back key closes the
// picker and tells the listener. While it is open, another call only sets its colour.
void show(Scope& owner, std::function<void(ui::Rgba)> listener, ui::Rgba = {1, 0, 0});

}  // namespace utilsColorPicker

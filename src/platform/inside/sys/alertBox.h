#pragma once

#include "platform/inside/sys/Outside.h"
#include "platform/screen.h"

namespace sys {

// Covers the visible area and swallows all input that falls on it.
std::shared_ptr<ui::Group> veil(ui::Paint);

// The question over its scrim. `chosen` hears the button, counted from 1.
std::shared_ptr<ui::Group> alertBox(const Outside::Alert&, std::function<void(int button)> chosen);

}  // namespace sys

#pragma once

#include "platform/shapes.h"

// Each fills the size that it is given.
namespace art {
void paper(ui::Pen&, ui::Size);
void title(ui::Pen&, ui::Size);  // the app's name with an arrow through it; 6 times as wide as high
void range(ui::Pen&, ui::Size);  // the title above a shooting range, and between them room for a message
}  // namespace art

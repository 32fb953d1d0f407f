#pragma once

#include "platform/Node.h"

// For what lies over the whole screen, which is often larger than the canvas.
ui::Place screenCentre();
ui::Size screenSize();
ui::NodeRef screenCover(ui::Paint);

void consumeTouches(ui::Node&);  // taps too: nothing beneath it hears them

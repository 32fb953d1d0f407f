#pragma once

#include <string>

#include "platform/Node.h"

// For what lies over the whole screen, which is often larger than the canvas.
ui::Place screenCentre();
ui::Size screenSize();
ui::NodeRef screenCover(ui::Paint);
ui::NodeRef screenPicture(const std::string& path);  // a painted one, which fits every shape of screen

void consumeTouches(ui::Node&);  // taps too: nothing beneath it hears them

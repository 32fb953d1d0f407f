#pragma once

#include <string>

#include "platform/Node.h"

// For what lies over the whole screen, which is often larger than the canvas.
ui::Place screenCentre();
ui::Size screenSize();
ui::NodeRef screenCover(ui::Paint);
// A picture that is painted to fit the shape of this screen.
ui::NodeRef screenPicture(const std::string& path);

void consumeTouches(ui::Node&);  // nothing beneath the node hears a touch or a tap

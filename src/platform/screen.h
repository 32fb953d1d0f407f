#pragma once

#include <cstdint>

#include "platform/shapes.h"

namespace ui {

enum class Layer { Scene, Overlay, Chrome, Popup, Splash, Toast };  // back to front
Group& layer(Layer);

// The visible area, in canvas units: left and top are 0 or negative. Its height changes only while the menu
// shows.
struct Area {
    double left, top, width, height, pixelsPerUnit, statusBar;
};
Area screen();

void surroundings(Paint);  // what a window of another shape shows beside the picture

// The nearest place above or below this one where a message hides nothing that can be pressed or read; on a
// full screen, the place where it hides least.
Rect clearPlaceFor(Rect);

struct Memory {
    std::int64_t pictures, program;  // bytes: of decoded pictures, of all
};
Memory memoryInUse();  // for developers

// A picture of a part of the screen as it is now, even if no frame has shown that yet. It is placed where it
// was taken.
std::shared_ptr<Image> capture(Rect, std::optional<double> pixelsPerUnit = {});
// The object alone, without its position, transparent parts white; false when it fails.
bool saveJpeg(Node&, const File&, std::optional<double> pixelsPerUnit = {}, double quality = .8);

}  // namespace ui

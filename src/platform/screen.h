#pragma once

#include <cstdint>

#include "platform/shapes.h"

namespace ui {

enum class Layer { Scene, Overlay, Chrome, Popup, Splash, Toast };  // back to front
Group& layer(Layer);

// The visible area, in canvas units: left and top are 0 or negative. Its height changes only at the menu.
struct Area {
    double left, top, width, height, pixelsPerUnit, statusBar;
};
Area screen();

// Where a message of this size hides nothing that can be pressed or read now, as near as possible above or
// below; on a full screen, where it hides least.
Rect clearPlaceFor(Rect);

struct Memory {
    std::int64_t pictures, program;  // bytes: of decoded pictures, of all
};
Memory memoryInUse();  // for the makers' eyes

// What stands there at this moment, also what no frame has shown yet. The picture lies where it was taken.
std::shared_ptr<Image> capture(Rect, std::optional<double> pixelsPerUnit = {});
// The object alone, without its position, transparent parts white; false when it fails.
bool saveJpeg(Node&, const File&, std::optional<double> pixelsPerUnit = {}, double quality = .8);

}  // namespace ui

/*
 * Adapts two optional callbacks to the node interface: one draws through the canvas's QPainter
 * inside the loop's `attempt`, the other's strings each become a text that spans the node's whole
 * frame.
 */
#include "platform/inside/painting/Painted.h"

#include "base/Loop.h"
#include "platform/inside/painting/Canvas.h"

namespace ui {

Painted::Painted(PaintedOptions options) : Node(options.at, options.size), options_(std::move(options)) {}

void Painted::paint(Canvas& canvas) const {
    if (options_.paint) loop().attempt([&] { options_.paint(canvas.painter()); });
}

std::vector<Written> Painted::texts() const {
    std::vector<Written> all;
    if (options_.texts)
        for (std::string& text : options_.texts()) all.push_back({std::move(text), frame(), 1, nullptr});
    return all;
}

std::shared_ptr<Painted> painted(PaintedOptions options) {
    return std::make_shared<Painted>(std::move(options));
}

}  // namespace ui

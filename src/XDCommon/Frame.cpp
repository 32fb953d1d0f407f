#include "XDCommon/Frame.h"

#include "platform/shapes.h"

namespace {

ui::Paint paint(std::string_view color, double alpha) {
    return color.empty() ? ui::Paint("TRANSPARENT") : ui::Paint(std::string(color), alpha);
}

}  // namespace

ui::Paint Frame::linePaint() const {
    return paint(line.color, line.alpha);
}

ui::NodeRef Frame::box(ui::Size size) const {
    return ui::box({.at = {0, 0, ui::TopLeft},
                    .size = size,
                    .corner = isRounded ? 3. : 0.,
                    .fill = paint(fill.color, fill.alpha),
                    .line = linePaint(),
                    .lineWidth = line.width});
}

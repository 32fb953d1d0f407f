#include "platform/inside/widgets/parts.h"

#include <cmath>

#include "platform/inside/measures.h"
#include "platform/inside/widgets/ScrollWindow.h"
#include "platform/widgets.h"

namespace ui::parts {

void scale(Node& node, double scale) {
    node.set(Prop::XScale, scale);
    node.set(Prop::YScale, scale);
}

Group& stand(Group& widget, const Place& at, Size size) {
    widget.set(Prop::X, at.x);
    widget.set(Prop::Y, at.y);
    const Rect own = placed({0, 0, at.anchor}, size);
    const auto content = widget.add(group({.x = own.x, .y = own.y}));
    content->add(box({.at = {0, 0, TopLeft}, .size = size, .fill = clear}));
    return *content;
}

NodeRef plate(const Rect& r, const PlateColors& colors) {
    const auto paint = [w = r.w, h = r.h, colors](Pen& pen) {
        constexpr double corner = 5, edge = 2, outline = .8;
        pen.box({.at = {outline / 2, outline / 2, TopLeft},
                 .size = {w - outline, h - outline},
                 .corner = corner,
                 .fill = colors.edge,
                 .line = colors.outline,
                 .lineWidth = outline});
        pen.box({.at = {outline, outline, TopLeft},
                 .size = {w - 2 * outline, h - outline - edge},
                 .corner = corner - outline / 2,
                 .fill = colors.face});
    };
    return drawing({.at = {r.x, r.y, TopLeft}, .size = {r.w, r.h}, .paint = paint});
}

void control(Node& node, std::function<bool(const Touch&)> touched) {
    node.onTouch(
        [touched = std::move(touched)](const Touch& touch) { return touch.beganHere && touched(touch); });
    node.onTap([](const Tap&) { return true; });
}

}  // namespace ui::parts

void ui::onPress(Node& node, Press press) {
    parts::control(node, [&node, press = std::move(press)](const Touch& touch) {
        constexpr double reach = 25;
        switch (touch.phase) {
            case Phase::Began:
                node.takeFocus();
                press.began();
                return true;
            case Phase::Moved:
                if (press.yieldsToScrolling) ScrollWindow::drag(node, touch);
                return true;
            case Phase::Ended: {
                const bool counts =
                    std::abs(touch.x - touch.xStart) < reach && std::abs(touch.y - touch.yStart) < reach;
                press.ended(touch, counts);
                return counts;  // a missed press is for what lies below
            }
            case Phase::Cancelled:
                press.ended(touch, false);
                return true;
        }
        return false;
    });
}

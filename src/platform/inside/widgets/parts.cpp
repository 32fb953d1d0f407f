/*
 * Supplies the pieces that widgets are built from: a content group placed by its anchor, an
 * enamelled plate, and the handling of presses. `control` filters touches before a widget's own
 * handler sees them, and `shrinking` gives the visible answer to a press.
 */
#include "platform/inside/widgets/parts.h"

#include "platform/inside/measures.h"

namespace ui::parts {

void scale(Node& node, double scale) {
    node.set(Prop::XScale, scale);
    node.set(Prop::YScale, scale);
}

Press shrinking(Node& node) {
    // Holds the node by reference, so the result must not be used after the node is gone.
    return {.show = [&node](Press::State state) { scale(node, state == Press::Held ? pressed : 1); }};
}

Group& addContent(Group& widget, const Place& at, Size size) {
    widget.set(Prop::X, at.x);
    widget.set(Prop::Y, at.y);
    const Rect own = placed({0, 0, at.anchor}, size);
    const auto content = widget.add(group({.x = own.x, .y = own.y}));
    // Invisible, but it gives the group a surface where the content leaves gaps.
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
        // The face ends above the lower edge, which shows as a strip: at a height of 40 it reaches
        // from .8 to 38.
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

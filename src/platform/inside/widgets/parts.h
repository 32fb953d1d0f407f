#pragma once

#include <functional>

#include "platform/Group.h"
#include "platform/press.h"
#include "platform/shapes.h"

// What the widgets share: their colours, their place, the enamelled plate and the way they are pressed.
namespace ui::parts {

inline constexpr Rgba ink{.25, .125, .0625}, clear{1, 1, 1, 0}, plateFace{.75, .75, .75},
    plateEdge{.465, .465, .465}, plateOutline{.34, .34, .34}, marked{0, .61, 0}, chosen{1, .78, .3},
    rule{1, .5, .2}, adding{.54, .71, .2};

constexpr Rgba faded(Rgba color, double alpha) {
    color.a = alpha;
    return color;
}

inline constexpr double disabled = .3, pressed = .9;  // opacity, scale
void scale(Node&, double);                            // both ways
Press shrinking(Node&);                               // while it is held

// Adds a group for the content of a widget, so that the content's anchor lies at the widget's origin. It is
// drawn from its top-left corner and takes touches all over.
Group& addContent(Group& widget, const Place&, Size);

struct PlateColors {
    Rgba face = plateFace, edge = plateEdge, outline = plateOutline;
};
NodeRef plate(const Rect&, const PlateColors& = {});

// Touches that begin on a control are for it alone, and so are the taps.
void control(Node&, std::function<bool(const Touch&)>);

}  // namespace ui::parts

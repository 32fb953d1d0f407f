#include "XDCommon/layouts/place.h"

namespace toolkit {

namespace {

using Places = std::vector<std::optional<double>>;

Places inLine(std::span<const FlowChild> children, double at, double gap, double direction) {
    Places places;
    places.reserve(children.size());
    for (const FlowChild& child : children) {
        places.push_back(at);
        if (child.isVisible) at += direction * (child.length + gap);
    }
    return places;
}

Places inGroups(const Flow& flow, std::span<const FlowChild> children) {
    Places places;
    double near = flow.padNear, far = flow.room - flow.padFar;
    for (const FlowChild& child : children) {
        if (!child.isVisible || child.side == FlowChild::Side::None) {
            places.emplace_back();
        } else if (child.side == FlowChild::Side::Near) {
            places.push_back(near + child.lead);
            near += child.lead + child.length + flow.gap;
        } else {
            places.push_back(flow.farEdge ? far : far - child.length);
            far -= child.length + flow.gap;
        }
    }
    return places;
}

Places spread(const Flow& flow, std::span<const FlowChild> children) {
    double free = flow.room;
    int gaps = 1;
    for (const FlowChild& child : children)
        if (child.isVisible) {
            free -= child.length;
            ++gaps;
        }
    return inLine(children, flow.padNear + free / gaps, free / gaps, 1);
}

}  // namespace

Places place(const Flow& flow, std::span<const FlowChild> children) {
    if (flow.pack == Pack::Groups) return inGroups(flow, children);
    if (flow.pack == Pack::Spread) return spread(flow, children);
    if (flow.pack == Pack::End) return inLine(children, flow.room - flow.padFar, flow.gap, -1);
    return inLine(children, flow.padNear, flow.gap, 1);
}

}  // namespace toolkit

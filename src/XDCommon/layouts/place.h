#pragma once

#include <optional>
#include <span>
#include <vector>

// Where the items of a row or column stand along its length. "Near" means left or top.
namespace toolkit {

enum class Pack {
    Start,   // one after the other from the near side
    End,     // from the far side on; each has its origin where the one before it ends
    Groups,  // some from the near side, some from the far one
    Spread,  // with equal room around each
};
struct Flow {
    Pack pack = Pack::Start;
    double gap = 0, padNear = 0, padFar = 0, room = 0;
    bool farEdge = false;  // the far group is placed by its far edges: it is drawn before its origins
};
struct FlowChild {
    enum class Side { None, Near, Far };
    double length = 0;
    Side side = Side::None;  // in groups
    bool isVisible = true;
    double lead = 0;  // room before it in the near group
};

// A place for each child; none: it stays where it is. In a line, a hidden child waits where it would appear.
std::vector<std::optional<double>> place(const Flow&, std::span<const FlowChild>);

}  // namespace toolkit

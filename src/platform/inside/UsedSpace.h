#pragma once

#include <vector>

#include "platform/geometry.h"

namespace ui {

class Node;

// What can be pressed or read now in front of all the rest, as far as it is visible.
class UsedSpace {
public:
    UsedSpace();
    Rect clearPlaceFor(const Rect& wanted) const;

private:
    struct Part {
        Rect at;
        double weight;
        bool isText = false;
    };
    void add(const Node&, Part around);
    double hiddenBy(const Rect&) const;

    std::vector<Part> parts_;
};

}  // namespace ui

#pragma once

#include <vector>

#include "platform/geometry.h"

namespace ui {

class Node;

// What can be pressed or read in front at this moment, as far as its clips show it.
class Taken {
public:
    Taken();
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

#pragma once

#include "XDCommon/layouts/XDLayout.h"
#include "XDCommon/layouts/place.h"

namespace toolkit {

// What the rows and columns of both families have in common: they send their items to the places of
// `place()`.
class FlowLayout : public XDLayout {
protected:
    enum class Direction { Row, Column };
    enum class Family { Toolkit, Display };  // the far group stands by its near edges, or by its far ones
    struct Arrangement {
        Direction direction;
        Pack pack;
        double gap;
        Family family = Family::Toolkit;
    };
    FlowLayout(Options, Arrangement);

    // What the visible items measure, along the layout and across it.
    struct Content {
        int count = 0;
        double length = 0, gaps = 0, breadth = 0;
        double nearGroup = 0, farGroup = 0;  // their lengths, with a gap after each item
    };
    Content placeItems(bool animate);
    void alignInRow(const Content&, double part);  // 0: at the top, 0.5: centred on the tallest
    const Arrangement& arrangement() const { return arrangement_; }

private:
    FlowChild::Side sideOf(const Item&) const;
    bool runsTheSameWay(const Item&) const;
    void send(Item&, std::optional<double> place, bool animate);

    Arrangement arrangement_;
};

}  // namespace toolkit

#pragma once

#include "XDCommon/layouts/FlowLayout.h"

// A row. Hidden items take no room.
class XDLayoutHorizontal : public toolkit::FlowLayout {
public:
    // All but the first need a `maxWidth`. `rightJustify` is for objects that are anchored at their right
    // edge. In `leftRightGroups` each item needs a position.
    enum Style { leftJustify, rightJustify, leftRightGroups, distributeHorizontal };
    enum Alignment { manual, automatic };  // automatic: centred, or at the top if the row is in a group
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};
        Frame frameStyle = styles::layoutDefault;
        Style layoutStyle = leftJustify;
        double xItemGap = 0;
        Alignment alignmentVertically = manual;
    };
    explicit XDLayoutHorizontal(Options);

protected:
    void updatePositions(bool animate) override;

private:
    double widthOf(const Content&) const;

    Alignment alignment_;
};

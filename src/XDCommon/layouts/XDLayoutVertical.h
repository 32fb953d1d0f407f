#pragma once

#include "XDCommon/layouts/FlowLayout.h"

// A column. Hidden items take no room.
class XDLayoutVertical : public toolkit::FlowLayout {
public:
    enum Style { minVertical, topBottomGroups };  // groups need a `maxHeight`, and a position for each item
    enum Alignment { manual, justifyLeft, justifyRight, center };
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Frame frameStyle = styles::layoutDefault;
        Style layoutStyle = minVertical;
        double yItemGap = 0;
        Alignment alignmentHorizontally = manual;
    };
    explicit XDLayoutVertical(Options);

protected:
    void updatePositions(bool animate) override;

private:
    double heightOf(const Content&) const;
    double xOf(const Item&) const;

    Alignment alignment_;
};

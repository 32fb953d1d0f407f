#pragma once

#include "XDCommon/layouts/FlowLayout.h"
#include "display/layouts/XDisplayLayout.h"

// The row of the display family. Items of its right group are drawn to the left of their origins.
class XDisplayLayoutHorizontal : public toolkit::FlowLayout {
public:
    enum Style { minHorizontal, leftRightGroups, distributeHorizontal };  // the last two need a `maxWidth`
    enum Alignment { manual, automatic };                                 // centred on the tallest
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};
        BorderBox borderBox{};
        Style style = minHorizontal;
        double xItemGap = 0;
        Alignment alignmentVertically = manual;
    };
    explicit XDisplayLayoutHorizontal(const Options&);

protected:
    void updatePositions(bool animate) override;

private:
    Alignment alignment_;
};

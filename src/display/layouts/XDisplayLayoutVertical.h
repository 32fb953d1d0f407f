#pragma once

#include "XDCommon/layouts/FlowLayout.h"
#include "display/layouts/XDisplayLayout.h"

// The column of the display family. Items of its bottom group are drawn above their origins.
class XDisplayLayoutVertical : public toolkit::FlowLayout {
public:
    enum Style { minVertical, topBottomGroups };  // groups need a `maxHeight`, and cannot be measured
    enum Alignment { manual, justifyLeft, center };
    struct Options {
        Box box{};
        Required<double> maxWidth;
        BorderBox borderBox{};
        Style style = minVertical;
        double yItemGap = 0;
        Alignment alignmentHorizontally = manual;
    };
    explicit XDisplayLayoutVertical(const Options&);

    ui::Size measure() const override;

protected:
    void updatePositions(bool animate) override;

private:
    double xOf(const Item&) const;

    Alignment alignment_;
};

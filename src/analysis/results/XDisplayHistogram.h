#pragma once

#include "app/look/appColors.h"
#include "base/basics.h"
#include "display/XDisplayItem.h"
#include "reports/results.h"

// The bars of one or two series, over a grid of values. Its origin is its top-left corner.
class XDisplayHistogram final : public XDisplayItem {
public:
    // For legends. The stripes distinguish the second series without colour.
    static inline const std::array<ShotStyle, 2> shotStyles{
        ShotStyle{.color = "QEL_ORANGE"}, ShotStyle{.color = "QEL_GREEN", .pattern = "Pattern1"}};

    struct Options {
        Box box{};
        Required<Ptr<const reports::ReportDigest>> digest;
        Required<double> xPixels, yPixels;  // of the whole graph; long labels make it higher
    };
    explicit XDisplayHistogram(const Options&);

private:
    using Bars = std::vector<reports::ReportDigest::Bar>;
    struct Plot;

    void addGrid(const Plot&);
    void addBars(const Plot&);
    void addLabels(Plot&, double right);

    const Ptr<const reports::ReportDigest> digest_;
};

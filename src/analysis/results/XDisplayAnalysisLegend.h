#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/look/appColors.h"
#include "reports/XLogicReport.h"

// Explains a result: its series, their numbers of shots, and which shots the report includes.
class XDisplayAnalysisLegend final : public XDLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<Ptr<const XLogicReport>> reportItem;
        Required<std::array<int, 2>> shotCounts;  // of the series; without a comparison there is only one
        Required<std::array<ShotStyle, 2>> shotStyles;
        // The text that says what a full series leaves out. nullptr: nothing.
        const char* fullKey = nullptr;
    };
    explicit XDisplayAnalysisLegend(const Options&);

private:
    struct Block {
        std::string_view titleKey;
        ui::Color color;
        const char* icon = nullptr;
    };
    struct Included;

    XDLayoutVertical& addBlock(const Block&);
    void addSeries(XDLayoutVertical& block, int which, const std::string& name);
    void addComparison();
    void addCounts(const std::array<int, 2>&, const char* fullKey);
    void addLimit();
    void addIncluded(const Included&);

    const Ptr<const XLogicReport> report_;
    const std::array<ShotStyle, 2> styles_;
};

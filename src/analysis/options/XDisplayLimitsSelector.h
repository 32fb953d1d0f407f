#pragma once

#include "XDCommon/texts/XDText.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "display/rows/XDisplayItemRadioWithDateRange.h"
#include "reports/XLogicReport.h"

// Chooses the period of a report's shots: from all time to a range of dates.
class XDisplayLimitsSelector final : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<Ptr<XLogicReport>> reportItem;  // changes at each press
        std::function<void()> limitsChangedCallback{};
    };
    explicit XDisplayLimitsSelector(const Options&);

    void showLimits();  // shows the present limits of the report
    void hideLimits();  // shows instead a notice that there is no choice

private:
    void select(std::string_view limit);
    void chosen(std::string_view limit);

    Ptr<XLogicReport> report_;
    std::function<void()> limitsChangedCallback_;
    Ptr<XDText> notice_;
    Ptr<XD> header_;
    std::vector<std::pair<std::string_view, Ptr<XDisplayItemRadio>>> windows_;
    Ptr<XDisplayItemRadioWithDateRange> dateRange_;
};

#pragma once

#include "analysis/options/XDisplayIncludeExclude.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "reports/XLogicReport.h"

namespace analysis {

// Chooses which shots a report includes: with switches for all shots, and with a list for each dimension.
class IncludedShots final : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<Ptr<XLogicReport>> report;  // changes at each press
        bool doesSupportSampleData = false;
        Required<std::function<void()>> changed;  // the counts of the report are outdated now
    };
    explicit IncludedShots(const Options&);

    void updateCounts();   // from the report's last counts
    void updateChoices();  // marks invalid choices, and hides useless ones

private:
    using Restriction = XLogicReport::Restriction;

    void appendClusterBox();
    void appendRestriction(Restriction);
    void appendSampleBox();
    void appendList(reports::Dimension, const char* titleKey, const char* icon);
    void restrict(Restriction, bool);

    Ptr<XLogicReport> report_;
    std::function<void()> changed_;
    std::map<Restriction, Ptr<XDisplayCheckboxOption>> restrictions_;
    reports::ByDimension<Ptr<XDisplayIncludeExclude>> lists_;
};

}  // namespace analysis

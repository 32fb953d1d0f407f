#pragma once

#include "analysis/options/XDisplayIncludeExclude.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "reports/XLogicReport.h"

namespace analysis {

// Which shots a report includes: switches for all of them, and a list for each way in which they differ.
class IncludedShots final : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<Ptr<XLogicReport>> report;  // is changed at each press
        bool doesSupportSampleData = false;
        Required<std::function<void()>> changed;  // the counts of the report are no longer right
    };
    explicit IncludedShots(const Options&);

    void updateCounts();   // from the report's last counts
    void updateChoices();  // what is wrong with them, and which are of no use with the present comparison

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

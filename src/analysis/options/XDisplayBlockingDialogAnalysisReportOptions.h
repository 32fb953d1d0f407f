#pragma once

#include <nlohmann/json.hpp>

#include "app/routes/analysis.h"
#include "base/json.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class XDButton;
class XDText;
class XDisplayLayoutVertical;
class XDisplayLimitsSelector;
class XDisplaySelectorComparison;
class XDisplayTabbedPanels;

namespace analysis {
class IncludedShots;
}

// Chooses what a report compares, which shots it includes, and of which dates. Each choice changes the report
// at once; Cancel restores all. Shots are counted again at once if this device does it, else on request, or
// after the dialog has closed.
class XDisplayBlockingDialogAnalysisReportOptions final : public XDisplayBlockingDialog {
public:
    using Options = analysis::ReportOptionsRequest;
    explicit XDisplayBlockingDialogAnalysisReportOptions(const Options&);

private:
    double contentWidth() const { return availableContentWidth() - 6; }
    void appendCounts(XD& content);
    void appendTabs(XD& content);
    void appendComparison(XDisplayLayoutVertical& tab);
    void appendIncluded(XDisplayLayoutVertical& tab);
    void appendLimits(XDisplayLayoutVertical& tab);

    void changed();  // the archer has changed a choice
    void fetchCounts();
    void showCounts();
    void showChoices();  // with warnings, and without what cannot be chosen now

    void keep();  // saves the report on closing, and on a suspend
    void keepAtSuspend();
    bool close();
    bool cancel();

    const Options request_;
    Ptr<XLogicReport> report_;
    const Json before_;  // the options of the report when the dialog opened
    bool isChanged_ = false;

    Ptr<XDText> total_;
    std::array<Ptr<XDText>, 3> details_;
    Timer totalGrows_{}, showsChoices_{};
    Ptr<XDButton> refresh_;  // nullptr if this device counts
    Ptr<XDisplayTabbedPanels> tabs_;
    Ptr<XDisplaySelectorComparison> comparison_;  // nullptr until its tab is shown, like the next two
    Ptr<analysis::IncludedShots> included_;
    Ptr<XDisplayLimitsSelector> limits_;
};

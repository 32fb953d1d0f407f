#pragma once

#include <nlohmann/json.hpp>

#include "app/routes/analysis.h"
#include "base/json.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class XDButton;
class XDText;
class XDLayoutVertical;
class XDisplayLimitsSelector;
class XDisplaySelectorComparison;
class XDisplayTabbedPanels;

namespace analysis {
class IncludedShots;
}

// The dialog in which the archer chooses what a report compares, which shots it includes, and of which dates.
// Each choice changes the report at once; Cancel restores all of them. The shots are counted again when the
// archer asks for it, or after the dialog has closed.
class XDisplayBlockingDialogAnalysisReportOptions final : public XDisplayBlockingDialog {
public:
    using Options = analysis::ReportOptionsRequest;
    explicit XDisplayBlockingDialogAnalysisReportOptions(const Options&);

private:
    double contentWidth() const { return availableContentWidth() - 6; }
    void appendCounts(XD& content);
    void appendTabs(XD& content);
    void appendComparison(XDLayoutVertical& tab);
    void appendIncluded(XDLayoutVertical& tab);
    void appendLimits(XDLayoutVertical& tab);

    void changed();  // the archer has changed a choice
    void fetchCounts();
    void showCounts();
    void showChoices();  // shows what follows from the choices: warnings, and what cannot be chosen now

    void keep();  // saves the report, when the dialog closes or the app is suspended, and may be ended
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
    Ptr<XDButton> refresh_;
    Ptr<XDisplayTabbedPanels> tabs_;
    Ptr<XDisplaySelectorComparison> comparison_;  // nullptr: its tab was not shown yet; also for the next two
    Ptr<analysis::IncludedShots> included_;
    Ptr<XDisplayLimitsSelector> limits_;
};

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

// What a report compares, which shots it includes, and from when. Each choice changes the report at once,
// until Cancel takes them all back. Its shots are counted again when the archer asks for it, or when the
// dialog has closed.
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

    void changed();  // by the archer
    void fetchCounts();
    void showCounts();
    void showChoices();  // what follows from them: warnings, and what there is no choice in

    void keep();  // on disk, when the dialog closes or the app is suspended, which may be its end
    void keepAtSuspend();
    bool close();
    bool cancel();

    const Options request_;
    Ptr<XLogicReport> report_;
    const Json before_;  // its options
    bool isChanged_ = false;

    Ptr<XDText> total_;
    std::array<Ptr<XDText>, 3> details_;
    Timer totalGrows_{}, showsChoices_{};
    Ptr<XDButton> refresh_;
    Ptr<XDisplayTabbedPanels> tabs_;
    Ptr<XDisplaySelectorComparison> comparison_;  // nullptr: its tab has not been shown yet; so the others
    Ptr<analysis::IncludedShots> included_;
    Ptr<XDisplayLimitsSelector> limits_;
};

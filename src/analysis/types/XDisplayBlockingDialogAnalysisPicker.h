#pragma once

#include "analysis/types/XDisplayAnalysisItem.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "reports/ReportManager.h"

namespace ui {
class ScrollView;
}

// Asks for the analysis type of a report. Those that the cloud computes need an account there.
class XDisplayBlockingDialogAnalysisPicker final : public XDisplayBlockingDialog {
public:
    struct Options {
        Required<const reports::AnalysisType*> currentAnalysis;
        Required<Ptr<reports::ReportManager>> reportMgr;
        std::function<void(const reports::AnalysisType&)> chosen{};  // called only if the choice is a new one
    };
    explicit XDisplayBlockingDialogAnalysisPicker(const Options&);

private:
    void tap(XDisplayAnalysisItem&, int count);
    void scrollTo(const XDisplayAnalysisItem&, double ms);
    bool answer(const Options&) const;  // false: the dialog stays open

    std::shared_ptr<ui::ScrollView> list_;
    XDisplayAnalysisItem* selected_ = nullptr;  // nullptr: the current type is not in the list
};

#pragma once

#include "analysis/types/XDisplayAnalysisItem.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "reports/ReportManager.h"

namespace ui {
class ScrollView;
}

// Asks how a report is to be looked at. One that needs the cloud can be chosen only with an account there.
class XDisplayBlockingDialogAnalysisPicker final : public XDisplayBlockingDialog {
public:
    struct Options {
        Required<const reports::AnalysisType*> currentAnalysis;
        Required<Ptr<reports::ReportManager>> reportMgr;
        std::function<void(const reports::AnalysisType&)> chosen{};  // another than the current one
    };
    explicit XDisplayBlockingDialogAnalysisPicker(const Options&);

private:
    void tap(XDisplayAnalysisItem&, int count);
    void scrollTo(const XDisplayAnalysisItem&, double ms);
    bool answer(const Options&) const;  // false: it stays open

    std::shared_ptr<ui::ScrollView> list_;
    XDisplayAnalysisItem* selected_ = nullptr;  // none: this app does not offer it
};

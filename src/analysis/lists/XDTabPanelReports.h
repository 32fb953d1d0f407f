#pragma once

#include "XDCommon/tabs/XDTabPanel.h"
#include "analysis/lists/XDAnalysisDataPicker.h"
#include "platform/shapes.h"

// The tab with the reports of one kind. Until the report manager says what has changed, the tab asks again
// and again.
class XDTabPanelReports final : public XDTabPanel {
public:
    using Options = XDAnalysisDataPicker::Options;
    using Selected = XDAnalysisDataPicker::Selected;
    explicit XDTabPanelReports(const Options&);

    void initializeState(const Uuid& archer, const Ptr<reports::ReportManager>&, const Selected& = {});
    void assertReport(const Ptr<XLogicReport>& report) { list_->assertReport(report); }
    void suspend();

    void show() override;

private:
    void render() override;
    void updateDataPicker(int attempt = 1);
    void fetchFailed(int attempt);
    void say(const char* key);  // shows a text instead of the list

    const Options options_;
    Uuid archer_;
    Ptr<reports::ReportManager> manager_;
    Selected selected_;
    bool isFetchDue_ = false;
    Scope asking_;  // cleared when the screen is left
    Ptr<XDAnalysisDataPicker> list_;
    Ptr<ui::Text> note_;
};

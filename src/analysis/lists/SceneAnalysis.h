#pragma once

#include "analysis/lists/ReportKind.h"
#include "app/routes/analysis.h"
#include "data/RecordWatcher.h"
#include "display/scenes/PaperScene.h"

class XDTabBar;
class XDTabPanelReports;

// An archer's saved reports: on one tab those about shots, on the other those about whole rounds.
class SceneAnalysis final : public PaperScene<route::SceneAnalysis> {
public:
    SceneAnalysis();

    void open(const route::SceneAnalysis&) override;
    void didShow() override;
    void willHide() override;

private:
    void doNewReport();
    void askForName(const Ptr<XLogicReport>&, XDTabPanelReports&);
    void refresh();

    Uuid archer_;
    // New at each visit: the archer may join the cloud or leave it in between.
    Ptr<reports::ReportManager> manager_;
    Ptr<XDTabPanelReports> byFaceGroup_, byRoundType_;
    Ptr<XDTabBar> tabBar_;
    std::optional<RecordWatcher> watcher_;  // only while the screen is shown
};

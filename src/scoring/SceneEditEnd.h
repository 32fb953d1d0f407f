#pragma once

#include "app/routes/scoring.h"
#include "data/RecordWatcher.h"
#include "display/scenes/PaperScene.h"

class XDisplayScoringEnd;
class XLogicEnd;
class XLogicRound;

// The scoring screen: the panel of one end-set, under a header and beside its quick tabs.
class SceneEditEnd final : public PaperScene<route::SceneEditEnd> {
public:
    SceneEditEnd();

    void open(const Route&) override;
    void didShow() override;
    void willHide() override;

private:
    void addName(bool isBesideAnimal);
    bool swipe(const ui::Touch&);
    void moveTo(const Uuid& endSet);
    void assertSummaryTab();
    void assertMatchTabs(const XLogicRound&);
    void assertMediaTab(const XLogicEnd&);

    void refresh();
    void resume();

    Uuid archer_;                         // who shoots
    ui::NodeRef name_;                    // nullptr: the user shoots
    Ptr<XDisplayScoringEnd> endScoring_;  // nullptr while the scene is hidden
    std::optional<Uuid> endOfMediaTab_;
    std::optional<RecordWatcher> watcher_;
};

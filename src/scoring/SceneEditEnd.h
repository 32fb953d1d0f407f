#pragma once

#include "app/Screen.h"
#include "app/routes/scoring.h"
#include "data/RecordWatcher.h"

class XDisplayScoringEnd;

// The scoring screen: the panel of one end-set, under a header and beside its quick tabs.
class SceneEditEnd final : public Screen<route::SceneEditEnd> {
public:
    SceneEditEnd();

    void open(const Route&) override;
    void didShow() override;
    void willHide() override;

private:
    bool swipe(const ui::Touch&);
    void doGoHome();
    void assertSummaryTab();

    bool concerns(const RecordChange&) const;
    void refresh();

    Ptr<XDisplayScoringEnd> endScoring_;  // while it shows
    std::optional<RecordWatcher> watcher_;
};

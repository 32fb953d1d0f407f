#pragma once

#include "app/routes/matches.h"
#include "display/scenes/PaperScene.h"

class XDManageActiveUsers;
class XDTabBar;
class XDTabPanelScoreArchersRounds;
class XDTabPanelScoreArchersScoring;

// Where a coach scores for several archers in turn. One tab has the rounds of the chosen archer, the other
// the end to score.
class SceneScoreArchers final : public PaperScene<route::SceneScoreArchers> {
public:
    SceneScoreArchers();

    void open(const Route&) override;
    void willHide() override;
    bool handleBackKeyReleased() override;

private:
    void addTabs();
    void choose(const std::optional<Uuid>& archer);
    void awaitNextEvening();
    void showArchers();
    void hideArchers();
    bool areArchersShown() const;
    void score(const Uuid& endSet, const std::optional<Uuid>& end);

    Uuid coach_;
    std::optional<Uuid> archer_;
    Ptr<XD> body_;  // nullptr while the scene is hidden
    Ptr<XDTabBar> tabs_;
    Ptr<XDTabPanelScoreArchersRounds> rounds_;
    Ptr<XDTabPanelScoreArchersScoring> scoring_;
    Ptr<XDManageActiveUsers> archers_;  // nullptr while they are hidden
    Timer nextEvening_{};
};

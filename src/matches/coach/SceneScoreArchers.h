#pragma once

#include "app/routes/matches.h"
#include "display/scenes/PaperScene.h"

class XDManageActiveUsers;
class XDTabBar;
class XDTabPanelScoreArchersRounds;
class XDTabPanelScoreArchersScoring;

// Where a coach scores for several archers in turn: the archers lie over two tabs, the rounds of the chosen
// one and the end that is being scored.
class SceneScoreArchers final : public PaperScene<route::SceneScoreArchers> {
public:
    SceneScoreArchers();

    void open(const Route&) override;
    void willHide() override;
    bool handleBackKeyReleased() override;

private:
    void addTabs();
    void choose(const std::optional<Uuid>& archer);
    void showArchers();
    void hideArchers();
    bool areArchersShown() const;
    void score(const Uuid& endSet, const std::optional<Uuid>& end);

    Uuid coach_;
    std::optional<Uuid> archer_;
    Ptr<XD> body_;  // while it shows
    Ptr<XDTabBar> tabs_;
    Ptr<XDTabPanelScoreArchersRounds> rounds_;
    Ptr<XDTabPanelScoreArchersScoring> scoring_;
    Ptr<XDManageActiveUsers> archers_;  // nullptr: they are not in sight
};

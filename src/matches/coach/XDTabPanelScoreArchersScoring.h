#pragma once

#include "XDCommon/tabs/XDTabPanel.h"
#include "base/Uuid.h"

class XDisplayScoringPanel;

// The tab on which a coach scores an end for the chosen archer.
class XDTabPanelScoreArchersScoring final : public XDTabPanel {
public:
    struct Options {
        XDTabPanel::Options tab;
        std::function<void()> toRounds{};
    };
    explicit XDTabPanelScoreArchersScoring(const Options& options)
        : XDTabPanel(options.tab), toRounds_(options.toRounds) {}

    void show() override;
    void hide() override;
    void updatePanel(const std::optional<Uuid>& archerUUID);
    void startWith(const std::optional<Uuid>& end) { firstEnd_ = end; }  // used the next time the tab shows

private:
    void render() override;

    std::function<void()> toRounds_;
    std::optional<Uuid> currentArcherUUID_, firstEnd_;
    Ptr<XDisplayScoringPanel> scoringPanel_;  // nullptr: not shown yet
};

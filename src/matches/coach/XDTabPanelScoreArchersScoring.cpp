#include "matches/coach/XDTabPanelScoreArchersScoring.h"

#include "matches/coach/XDisplayScoringPanel.h"

void XDTabPanelScoreArchersScoring::render() {
    scoringPanel_ =
        appendItem<XDisplayScoringPanel>({.width = maxWidth(), .height = maxHeight(), .doGoBack = toRounds_});
}

void XDTabPanelScoreArchersScoring::show() {
    XDTabPanel::show();
    scoringPanel_->updatePanel(currentArcherUUID_, std::exchange(firstEnd_, std::nullopt));
    scoringPanel_->resume();
}

void XDTabPanelScoreArchersScoring::hide() {
    XDTabPanel::hide();
    if (scoringPanel_) scoringPanel_->suspend();
}

void XDTabPanelScoreArchersScoring::updatePanel(const std::optional<Uuid>& archerUUID) {
    currentArcherUUID_ = archerUUID;
    if (!scoringPanel_) return;
    scoringPanel_->updatePanel(archerUUID);
    if (visible()) scoringPanel_->resume();
}

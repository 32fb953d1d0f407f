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
    // On a course it may ask for a station at once, so behind the other tab it waits for `show`.
    scoringPanel_->updatePanel(visible() ? archerUUID : std::nullopt);
    if (visible()) scoringPanel_->resume();
}

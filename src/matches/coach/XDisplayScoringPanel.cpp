/*
 * Shows the end-set stored for an archer in an XDisplayScoringEnd and keeps it in step with the
 * records. `updatePanel` looks up the archer and the end-set, `showEndSet` keeps or replaces the
 * display, and the state decides which line says what is missing. `refresh` first tries to look up
 * the same focus again and starts over only if that fails. The quick tabs are asserted by
 * `resume`, and dropping an end-set takes them away, so whatever rebuilds the display must call
 * `resume` again if the panel was resumed.
 */
#include <nlohmann/json.hpp>

#include "matches/coach/XDisplayScoringPanel.h"

#include "app/look/fonts.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/signals.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "events/cloudBadge.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "platform/screen.h"
#include "rounds/cards/ArcherScoringState.h"
#include "scoring/panel/XDisplayScoringEnd.h"

using matches::ArcherState;

namespace {

// The end-set is looked up through its event. The result is nullptr if the event is gone or no
// end-set was chosen.
Ptr<XLogicSet> endSetToScore(const Uuid& archer) {
    const ArcherScoringState chosen = scoringStateOf(archer).get();
    const auto event = XLogicEvent::fetchEventIfExists(chosen.eventUUID);
    return event && chosen.endSetUUID ? event->fetchEndSetGivenUUID(*chosen.endSetUUID) : nullptr;
}

void removeTabs() {
    gQuickTabs().deassertTab(QuickTab::ENDSETCONFIG);
    gQuickTabs().deassertTab(QuickTab::ENDSETSUMMARY);
}

// A screen height of 550 still gives 270, and 551 gives 300.
double faceDiameter() {
    return ui::screen().height > 550 ? 300 : 270;
}

}  // namespace

XDisplayScoringPanel::XDisplayScoringPanel(const Options& options)
    : XDisplayPanelAbstract({options.width, options.height}), options_(options) {
    const auto addLine = [this](const std::string& text) {
        return add(ui::text({.text = text,
                             .at = {panelWidth / 2, 20, ui::Top},
                             .font = BoldFontName,
                             .fontSize = 14,
                             .width = panelWidth - 60,
                             .align = ui::Align::Centre,
                             .color = "RED_MEDIUM"}));
    };
    noArcher_ = addLine(tr("xdPanelScoringArcher_noArcherSelected"));
    noEndSet_ = addLine(tr("xdPanelScoringArcher_noEndSetSelected"));
    setState(ArcherState::noArcherSelected);
    // The display holds records fetched earlier, so they are looked up again once a database is
    // opened. If that fails, `refresh` drops the display and starts over.
    databaseOpened.connect(scope_, [this] {
        if (!endScoring_) return;
        const auto same = endScoring_->focus().lookedUpAgain();
        same ? endScoring_->resume(*same) : refresh();
    });
}

void XDisplayScoringPanel::updatePanel(const std::optional<Uuid>& archerUUID,
                                       const std::optional<Uuid>& end) {
    const auto archer = XLogicUser::fetchIfExists(archerUUID, XEnumUserType::ARCHER);
    // `showEndSet` compares only the end-sets, not the archers. Without this, a display made for
    // one archer could stay for the next one if both have the same end-set.
    if (archerUUID != archer_) dropEndSet();
    archer_ = archer ? archerUUID : std::nullopt;
    showEndSet(archer ? endSetToScore(archer->uuid) : nullptr, end);
    // This follows `showEndSet`, because `updateForStateChange` checks whether there is a display.
    setState(archer ? ArcherState::archerSelected : ArcherState::noArcherSelected);
}

void XDisplayScoringPanel::updateForStateChange() {
    noArcher_->visible(state() == ArcherState::noArcherSelected);
    noEndSet_->visible(state() == ArcherState::archerSelected && !endScoring_);
}

void XDisplayScoringPanel::showEndSet(const Ptr<XLogicSet>& endSet, const std::optional<Uuid>& end) {
    const bool isScored = endScoring_ && endScoring_->focus().setEnd;  // else no station was chosen
    // The same end-set stays as it is, so that the coach keeps the place in it. A wish for a
    // certain end always builds a new display.
    if (!end && isScored && endSet && endScoring_->focus().endSet->uuid == endSet->uuid) return;
    dropEndSet();
    // An end-set with ends can be shown even when locked. One without ends can be shown only if
    // `endsInSet` is 0 and it is unlocked: with `endsInSet` at 6 and no ends, the line about the
    // missing end-set appears instead.
    const bool canBeShown =
        endSet && !(endSet->ends().empty() && (endSet->endsInSet != 0 || endSet->isLocked()));
    if (!canBeShown) return;
    endScoring_ = add<XDisplayScoringEnd>({.endSet = endSet,
                                           .setEnd = end,
                                           .size = ui::Size{panelWidth, panelHeight},
                                           .archer = *archer_,
                                           .pixelDiameter = faceDiameter(),
                                           .places = scoring::ControlPlaces::inOwnRow(),
                                           .doGoBack = options_.doGoBack,
                                           .showEndSet = [this](const Uuid& next) { moveTo(next); },
                                           .refresh = [this] { refresh(); }});
    // The callbacks use `endScoring_` without a check. The watcher is therefore made after the
    // display, and `dropEndSet` resets it before the display goes.
    watcher_.emplace(RecordWatcher::Options{
        .concerns = [this](const RecordChange& change) { return endScoring_->concerns(change); },
        .changed = [this](bool) { refresh(); },
        .isBusy = [this] { return endScoring_->isTouchHandling(); }});
    showCloudBadge();
}

// It stands beside the tabs, since the face leaves it no room.
void XDisplayScoringPanel::showCloudBadge() {
    constexpr double besideArchers = 72, tabsHeight = 36;
    // `refresh` comes here repeatedly, so the earlier badge goes first, or they would pile up.
    if (cloudBadge_) std::exchange(cloudBadge_, nullptr)->remove();
    if (!endScoring_) return;
    const auto badge = events::badgeToTakeOver({endScoring_->focus().endSet->round()->eventUUID},
                                               scope_.guard([this] { refresh(); }));
    if (badge) cloudBadge_ = appendItem(badge->make(), {.x = panelWidth - besideArchers, .y = -tabsHeight});
}

void XDisplayScoringPanel::dropEndSet() {
    removeTabs();  // first, because an open tab still uses the end-set
    watcher_.reset();
    if (cloudBadge_) std::exchange(cloudBadge_, nullptr)->remove();
    // The pointer is cleared before the display is removed and finished, so anything that looks at
    // the panel meanwhile finds no display.
    const auto shown = std::exchange(endScoring_, nullptr);
    if (!shown) return;
    shown->remove();
    shown->finish();
}

void XDisplayScoringPanel::moveTo(const Uuid& endSet) {
    const auto show = [this, endSet] {
        const auto next = XLogicSet::fetchSetIfExists(endSet);
        if (!next || !archer_) return;
        // `updatePanel` reads the end-set to show from the stored state, so the next one must be
        // stored first.
        sendToScoring(*next, *archer_);
        updatePanel(archer_);
        if (isResumed_) resume();
    };
    scope_.afterOpen(0, show);  // the button that was pressed is removed with the finished end-set
}

void XDisplayScoringPanel::refresh() {
    // As long as the records are found, the display is updated in place. The badge is made anew,
    // since the change may concern it.
    if (const auto fresh = endScoring_ ? endScoring_->focus().lookedUpAgain() : std::nullopt) {
        endScoring_->refresh(*fresh);
        return showCloudBadge();
    }
    // Without this, `updatePanel` would keep the old display if the end-set has the same uuid.
    dropEndSet();
    updatePanel(archer_);
    if (isResumed_) resume();
}

void XDisplayScoringPanel::suspend() {
    // The display itself stays. The flag keeps `moveTo` and `refresh` from bringing the quick tabs
    // back while the panel is out of sight.
    isResumed_ = false;
    removeTabs();
}

void XDisplayScoringPanel::resume() {
    // Set even without an end-set, so that the quick tabs come as soon as `refresh` finds one.
    isResumed_ = true;
    if (!endScoring_) return;
    const auto endSet = endScoring_->focus().endSet;
    gQuickTabs().assertEndSetConfigTab({.endSet = endSet->uuid,
                                        .toFace = [this] { endScoring_->changeToTargetScoring(); },
                                        .toCard = [this] { endScoring_->changeToScoreCardScoring(); }},
                                       [this] { endScoring_->timerSettingsClosed(); });
    gQuickTabs().assertEndSetSummaryTab({.endSet = endSet, .archer = *archer_});
}

void XDisplayScoringPanel::removed() {
    suspend();
    dropEndSet();
}

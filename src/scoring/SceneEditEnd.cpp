/*
 * Hosts the scoring panel of one end-set and connects it with the quick tabs, swipes and changes
 * to stored records. open() builds the panel before it asserts the tabs, because their callbacks
 * and the summary tab reach through endScoring_. willHide() takes all of this down again, and a
 * null endScoring_ then marks the scene as empty. refresh() and resume() look the panel's focus up
 * again and leave for home when it no longer exists.
 */
#include "scoring/SceneEditEnd.h"

#include <cmath>

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/appValues.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/matches/RoundMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "platform/press.h"
#include "scoring/panel/XDisplayScoringEnd.h"

SceneEditEnd::SceneEditEnd() {
    paper->onTouch([this](const ui::Touch& touch) { return swipe(touch); });
}

void SceneEditEnd::open(const Route& route) {
    const auto endSet = XLogicSet::fetchSetIfExists(*route.endSet);
    // An end-set without ends passes only if it is unlocked and its endsInSet is 0. With endsInSet
    // at 6 and no ends it is refused, and so is a locked one without ends.
    if (!endSet || (endSet->ends().empty() && (endSet->endsInSet != 0 || endSet->isLocked())))
        return refuse(tr("sceneEditEnd_nothingToScore"), 2000);
    const auto round = endSet->round();
    archer_ = round->event()->shooter();
    // Must come before the panel, whose control places depend on whether name_ was set.
    addName(round->roundType->is3DRound());
    endScoring_ = page->add<XDisplayScoringEnd>(
        {.endSet = endSet,
         .setEnd = route.once.end,
         .size = screenSize(),
         .archer = archer_,
         .places = scoring::ControlPlaces::besideHeader(name_ != nullptr),
         .doGoBack = [this] { doGoBack(); },
         .showEndSet = [this](const Uuid& next) { moveTo(next); },
         .refresh = [this] { refresh(); },
         .endChangedCallback = [this](const XLogicEnd& end) { assertMediaTab(end); }});

    gQuickTabs().assertEndSetConfigTab({.endSet = endSet->uuid,
                                        .toFace = [this] { endScoring_->changeToTargetScoring(); },
                                        .toCard = [this] { endScoring_->changeToScoreCardScoring(); }},
                                       [this] { endScoring_->timerSettingsClosed(); });
    gQuickTabs().assertJournalTab(archer_);
    assertSummaryTab();
    assertMatchTabs(*round);

    databaseOpened.connect(scope_, [this] { resume(); });
    // A deletion leaves the screen, while another change only refreshes it. isBusy lets the
    // watcher know that a finger is still at work on the panel.
    watcher_.emplace(RecordWatcher::Options{
        .concerns = [this](const RecordChange& change) { return endScoring_->concerns(change); },
        .changed = [this](bool wasDeletion) { wasDeletion ? goHome() : refresh(); },
        .isBusy = [this] { return endScoring_->isTouchHandling(); }});
}

// The screens of all archers whom a coach scores look alike.
void SceneEditEnd::addName(bool isBesideAnimal) {
    constexpr double besideButton = 42, besideAnimal = 93;
    // The name is centred in the space that is left, not on the screen. At a width of 320 it runs
    // from 42 to 278 around 160, but beside an animal from 93 to 278 around 185.5.
    const double left = isBesideAnimal ? besideAnimal : besideButton, right = width - besideButton;
    const std::string name = XDSceneHeader::nameUnlessOwn(archer_);
    if (name.empty()) return;
    const auto text = ui::text({.text = oneLine(name),
                                .at = {(left + right) / 2, scoring::ControlPlaces::nameY},
                                .font = BoldFontName,
                                .fontSize = 12,
                                .color = "VERY_DARK_ORANGE"});
    squeeze(*text, right - left, {.isName = true});
    name_ = page->add(text);
}

void SceneEditEnd::didShow() {
    // When open() has refused, there is no panel, and the scene goes back as soon as it is shown.
    if (!endScoring_) doGoBack();
}

void SceneEditEnd::willHide() {
    // The watcher goes first, because its callbacks use endScoring_ without a check and that
    // becomes null below.
    watcher_.reset();
    gQuickTabs().assertJournalTab();
    gQuickTabs().deassertTab(QuickTab::ENDSETCONFIG);
    gQuickTabs().deassertTab(QuickTab::ENDSETSUMMARY);
    gQuickTabs().deassertTab(QuickTab::ENDSETMEDIA);
    gQuickTabs().deassertTab(QuickTab::MATCHMESSAGES);
    gQuickTabs().deassertTab(QuickTab::MATCHSTANDINGS);
    // The media tab is gone now, so the next open() must assert it even if it shows the same end.
    endOfMediaTab_.reset();
    if (name_) std::exchange(name_, nullptr)->remove();
    // The member is cleared first, while the local pointer keeps the panel alive through remove()
    // and finish().
    if (const auto panel = std::exchange(endScoring_, nullptr)) {
        panel->remove();
        panel->finish();
    }
}

// Opens the screen anew, so that the quick tabs and the way back belong to the new end-set.
void SceneEditEnd::moveTo(const Uuid& endSet) {
    // The old screen is popped before the new one is pushed, or stepping through end-sets would
    // pile up screens.
    nav().popIfEqual<route::SceneEditEnd>();
    nav().go(route::SceneEditEnd{.endSet = endSet});
}

bool SceneEditEnd::swipe(const ui::Touch& touch) {
    if (!touch.beganHere || !endScoring_) return false;
    // A vertical move has an `across` of 0, which makes the slope infinite, or NaN if the finger
    // has not moved at all. Both fail the `<` tests below, so neither counts as a swipe. A move of
    // 60 across and 30 down has a slope of 0.5.
    const double across = touch.x - touch.xStart, slope = std::abs((touch.y - touch.yStart) / across);
    // A swipe up or down belongs to the score card, which scrolls.
    if (touch.phase == ui::Phase::Moved && std::abs(across) > ui::Scroller::firstDrag && slope < 1)
        touch.target->takeFocus();
    // The end changes on release only, and by different limits than those for taking the focus, so
    // a drag can take the touch from the score card and still turn no page.
    if (touch.phase == ui::Phase::Ended && std::abs(across) > appValues::swipeXDeltaMin &&
        slope < appValues::swipeYDeltaPercentMax)
        across > 0 ? endScoring_->goToPreviousEnd() : endScoring_->goToNextEnd();
    return true;
}

void SceneEditEnd::assertSummaryTab() {
    // Takes the end-set from the panel's focus, so the tab follows the panel rather than the route
    // that opened the screen.
    gQuickTabs().assertEndSetSummaryTab({.endSet = endScoring_->focus().endSet, .archer = archer_});
}

void SceneEditEnd::assertMatchTabs(const XLogicRound& round) {
    const auto match = matchOf(round);
    if (!match) return;
    gQuickTabs().assertMatchMessagesTab(
        {.toUUID = *round.matchUUID, .messageType = XEnumMessageType::TO_MATCH}, match->name);
    gQuickTabs().assertMatchStandingsTab(
        {.matchUUID = *round.matchUUID, .currentArcherUUID = db().currentUserUUID});
}

// For the same end the tab stays, since a picture may still be on its way into its pop-up.
void SceneEditEnd::assertMediaTab(const XLogicEnd& end) {
    // Stores the new end and compares the old one in a single step. After willHide() the old value
    // is empty, which differs from every uuid, so the first end always gets its tab.
    if (std::exchange(endOfMediaTab_, end.uuid) != end.uuid)
        gQuickTabs().assertEndSetMediaTab({.setEnd = end.uuid, .archerUUID = archer_});
    // Runs even when the tab stays, since the same end may have gained or lost its picture.
    gQuickTabs().setEndHasPicture(end.hasPhoto());
}

void SceneEditEnd::refresh() {
    const auto fresh = endScoring_->focus().lookedUpAgain();
    if (!fresh) return goHome();
    endScoring_->refresh(*fresh);
    assertSummaryTab();
}

// The quick tabs and their pop-ups stay open, because they read their records afresh.
void SceneEditEnd::resume() {
    const auto same = endScoring_->focus().lookedUpAgain();
    same ? endScoring_->resume(*same) : goHome();
}

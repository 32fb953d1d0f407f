/*
 * Shows the tournaments of the chosen archer in a browser that is built anew when the archer
 * changes, and starts new rounds there. `show` and `updatePanel` both lead to `updateBrowser`,
 * which compares the archer of the panel with the one the browser was built for and so rebuilds
 * only when they differ. While the tab shows, a record watcher updates the browser, and `hide`
 * ends that. A new round goes from the choice of a tournament through `addRound` and comes back to
 * be inserted into the browser.
 */
#include "matches/coach/XDTabPanelScoreArchersRounds.h"

#include <nlohmann/json.hpp>

#include "app/Navigation.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "display/items/XDisplaySortingText.h"
#include "display/rows/AddRow.h"
#include "matches/coach/OverlaySelectTournament.h"
#include "matches/coach/startCoachedRound.h"
#include "matches/tournaments/XDPickerBrowserTournament.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/coachTournaments.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

// The browser starts below the row of buttons and is lower by as much: a panel height of 400
// leaves it 362.
constexpr double browserTop = 38;
const Setting<SortOrder> roundsSortOrder{"xdTabPanelScoreArchersRounds_SortOrder", SortOrder::Decreasing};

// The rows are those of the current user as coach and this archer. A row whose tournament cannot
// be fetched is skipped, so the browser gets no null entries.
std::vector<Ptr<XLogicTournament>> tournamentsOf(const Uuid& archer) {
    std::vector<Ptr<XLogicTournament>> tournaments;
    for (const Json& row : fetchCoachTournamentsForArcher(db().currentUserUUID, archer, ""))
        if (auto tournament = XLogicTournament::fetchTournamentIfExists(uuidIn(row, "uuid")))
            tournaments.push_back(std::move(tournament));
    return tournaments;
}

}  // namespace

void XDTabPanelScoreArchersRounds::render() {
    noArcher_ = add(ui::text({.text = tr("xdPanelScoringArcher_noArcherSelected"),
                              .at = {maxWidth() / 2, 20, ui::Top},
                              .font = BoldFontName,
                              .fontSize = 14,
                              .width = maxWidth() - 60,
                              .align = ui::Align::Centre,
                              .color = "RED_MEDIUM"}));
    addArcherControls();
}

void XDTabPanelScoreArchersRounds::addArcherControls() {
    archerControls_ = appendItem<XD>({});
    archerControls_->appendItem<AddRow>({.maxWidth = maxWidth() - 120,
                                         .buttonName = "PLUS",
                                         .caption = tr("secenScoringTarget_newRound"),
                                         .add = [this] { chooseTournament(); }},
                                        {.x = 4, .y = 2});
    // `browser_` needs no check here: the controls are visible only while an archer is chosen, and
    // `updateBrowser` builds a browser for that archer.
    archerControls_->appendItem(XDButton::getButton("REORDER", [this] { browser_->switchSortOrder(); }),
                                {.x = maxWidth() - 36, .y = 2});
    sortingText_ = archerControls_->appendItem<XDisplaySortingText>({.box = {.maxWidth = 76}},
                                                                    {.x = maxWidth() - 40, .y = 17});
}

void XDTabPanelScoreArchersRounds::show() {
    // The base class goes first, because `updateBrowser` uses the items that `render` makes.
    XDTabPanel::show();
    updateBrowser();
    if (browser_) browser_->resume();
    // The watcher exists only from `show` to `hide`. Without an archer there is no browser, hence
    // the check in its callback. An open popup counts as busy, so that the list does not change
    // behind a choice.
    watcher_.emplace(RecordWatcher::Options{
        .concerns = [](const RecordChange& change) { return change.is<XLogicEvent, XLogicRound>(); },
        .changed =
            [this](bool) {
                if (browser_) browser_->update();
            },
        .isBusy = [] { return nav().isPopupOpen(); }});
}

void XDTabPanelScoreArchersRounds::hide() {
    XDTabPanel::hide();
    watcher_.reset();
    if (browser_) browser_->suspend();
}

// Before the tab is rendered only the archer is noted, and `show` builds the browser later.
void XDTabPanelScoreArchersRounds::updatePanel(const std::optional<Uuid>& archerUUID) {
    if (archerUUID == currentArcherUUID_) return;
    currentArcherUUID_ = archerUUID;
    if (archerControls_) updateBrowser();
}

void XDTabPanelScoreArchersRounds::updateBrowser() {
    noArcher_->visible(!currentArcherUUID_);
    archerControls_->visible(currentArcherUUID_.has_value());
    // From archer A to B the browser of A is removed and one for B is built. From A to none it is
    // only removed, and from none to none nothing happens.
    if (archerOfBrowser_ == currentArcherUUID_) return;
    if (browser_) std::exchange(browser_, nullptr)->remove();
    archerOfBrowser_ = currentArcherUUID_;
    if (currentArcherUUID_) buildBrowser(*currentArcherUUID_);
}

void XDTabPanelScoreArchersRounds::buildBrowser(const Uuid& archer) {
    browser_ = appendItem<XDPickerBrowserTournament>(
        {.maxWidth = maxWidth(),
         .maxHeight = maxHeight() - browserTop,
         .tournaments = tournamentsOf(archer),
         .sortOrder = roundsSortOrder,
         .currentArcherUUID = archer,
         .sortCallback = [this] { sortingText_->updateText(tr("sceneListEventsSortingEvents")); },
         .addRoundCallback = [this](const Uuid& tournament) { addRound(tournament); },
         .onDispatchToEndSetCallback = dispatch_,
         .whenEmpty = tr("coach_noRounds")},
        {.y = browserTop});
}

// No tournament means that the coach went back, and then no round is started. Deletions come
// through a callback of their own, so the browser learns of them even if nothing is chosen.
void XDTabPanelScoreArchersRounds::chooseTournament() {
    const auto add = [this](const std::optional<Uuid>& tournament) {
        if (tournament) addRound(*tournament);
    };
    const auto forget = [this](const Uuid& tournament) { browser_->tournamentDeleted(tournament); };
    notices().playSound("click");
    nav().overlay(scope_, route::OverlaySelectTournament{.callback = scope_.guard(add),
                                                         .onDeleteCallback = scope_.guard(forget)});
}

// An archer must be chosen, since the optional is dereferenced. `made` is called after the round
// has been stored, and not at all if the coach gives up on the way.
void XDTabPanelScoreArchersRounds::addRound(const Uuid& tournament) {
    matches::startCoachedRound(
        scope_, {.archer = *currentArcherUUID_,
                 .tournament = tournament,
                 .made = [this](const XLogicRound& round) { browser_->insertNewRound(round); }});
}

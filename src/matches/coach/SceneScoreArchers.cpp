/*
 * Keeps a coach's list of active archers in local storage and hands the chosen one to two tabs,
 * one with the rounds and one for scoring. `open` merges the archers of the route into the list,
 * builds the tabs and calls `choose`, which passes the archer to the header, the quick tab and
 * both panels. A pick in the rounds tab comes back through `score`, which stores the end-set for
 * the archer and then switches tabs. The strip of archers and the body with the tabs take turns:
 * showing the strip hides the body, and `hideArchers` brings it back.
 */
#include "matches/coach/SceneScoreArchers.h"

#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/tabs/XDTabBar.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "matches/coach/XDTabPanelScoreArchersRounds.h"
#include "matches/coach/XDTabPanelScoreArchersScoring.h"
#include "model/people/XLogicRelation.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/ArcherScoringState.h"
#include "social/coach/XDManageActiveUsers.h"
#include "social/shownName.h"

namespace {

constexpr char roundsTab[] = "rounds", scoringTab[] = "scoring";

// The archers whom the coach is scoring, in the order in which they were added.
struct ActiveArchers {
    // A missing or non-array "uuids" gives an empty list. An entry that is no string or does not
    // parse is skipped, so one bad entry does not cost the others.
    static ActiveArchers fromJson(const Json& stored) {
        ActiveArchers active;
        if (const auto list = stored.find("uuids"); list != stored.end() && list->is_array())
            for (const Json& each : *list)
                if (const auto uuid = each.is_string() ? Uuid::parse(each.get<std::string>()) : std::nullopt)
                    active.uuids.push_back(*uuid);
        return active;
    }
    Json toJson() const {
        Json list = Json::array();
        for (const Uuid& uuid : uuids) list.push_back(uuid.text());
        return {{"uuids", list}};
    }
    // False without an archer, so `open` can pass its optional in as it is.
    bool has(const std::optional<Uuid>& archer) const {
        return archer && std::ranges::count(uuids, *archer) > 0;
    }

    std::vector<Uuid> uuids{};
};

// The list is stored under the coach's uuid, so each coach has an own one.
Setting<ActiveArchers> activeArchersOf(const Uuid& coach) {
    return {appLocalPersistence::binPreference(coach, "activeArchers")};
}

}  // namespace

SceneScoreArchers::SceneScoreArchers()
    : PaperScene({.profileCallback = [this] { areArchersShown() ? hideArchers() : showArchers(); }}) {}

void SceneScoreArchers::open(const Route& route) {
    willHide();  // it may be opened anew while it shows
    coach_ = *route.coachUUID;
    ActiveArchers active = activeArchersOf(coach_).get();
    // Only archers not yet in the list are appended, which keeps the order and avoids duplicates:
    // a stored A, B and a route with B, C give A, B, C.
    for (const Uuid& archer : route.once.archerUUIDs)
        if (!active.has(archer)) active.uuids.push_back(archer);
    // This comes after the merge, so it also drops archers of the route whom the coach does not
    // coach. The result is stored, and the strip of archers reads it from there.
    std::erase_if(active.uuids,
                  [this](const Uuid& archer) { return !XLogicRelation::isCoachOf(coach_, archer); });
    activeArchersOf(coach_).set(active);

    // The tabs must exist before `choose`, which uses both panels and the tab bar without a check.
    addTabs();
    const auto wanted = route.once.archerUUIDs.empty() ? lastArcherSelectedForScoring.get()
                                                       : std::optional(route.once.archerUUIDs.front());
    // The archer selected last may have left the list. Then none is chosen, and the strip opens to
    // ask for one.
    choose(active.has(wanted) ? wanted : std::nullopt);
    if (!archer_) showArchers();
    awaitNextEvening();
}

// The app may stay open for days, and a window gets no suspend.
void SceneScoreArchers::awaitNextEvening() {
    constexpr double everyMs = 10'000;
    // Each run arms the next timer, so a second `open` would start a second chain if the pending
    // one were not cancelled here.
    scope_.cancel(nextEvening_);
    nextEvening_ = scope_.afterOpen(everyMs, [this] {
        if (archer_ && !nav().isPopupOpen() && isScoringOfEarlierEvening(*archer_)) choose(archer_);
        awaitNextEvening();
    });
}

// The panels and the tab bar are items of `body_`, so removing it takes them along, and only their
// pointers need clearing. The strip of archers sits on the page itself and is removed separately.
// The first `open` calls this too, when all of these are still nullptr.
void SceneScoreArchers::willHide() {
    gQuickTabs().assertJournalTab();
    hideArchers();
    rounds_ = nullptr;
    scoring_ = nullptr;
    tabs_ = nullptr;
    if (body_) std::exchange(body_, nullptr)->remove();
}

bool SceneScoreArchers::handleBackKeyReleased() {
    // The strip gets the key first. If it has no use for it, the strip closes, but only if an
    // archer is chosen, because the tabs would be empty otherwise. In that case the key goes on to
    // the scene.
    if (areArchersShown() && archers_->handleBackKeyReleased()) return true;
    if (areArchersShown() && archer_) {
        hideArchers();
        return true;
    }
    return PaperScene::handleBackKeyReleased();
}

void SceneScoreArchers::addTabs() {
    constexpr double buttonRoom = 38, panelTop = contentTop + 36;
    body_ = page->add<XD>({});
    const auto tab = [this](const char* id, const std::string& title) {
        return XDTabPanel::Options{
            .maxWidth = width, .maxHeight = height - panelTop, .id = id, .name = title};
    };
    rounds_ = body_->appendItem<XDTabPanelScoreArchersRounds>(
        {.tab = tab(roundsTab, tr("coach_roundsTab")),
         .onDispatchToEndSetCallback = std::bind_front(&SceneScoreArchers::score, this)},
        {.y = panelTop});
    // `toRounds` reads `tabs_` when it is called, not now: the tab bar is made after the panels,
    // since it needs them.
    scoring_ = body_->appendItem<XDTabPanelScoreArchersScoring>(
        {.tab = tab(scoringTab, tr("coach_scoringTab")), .toRounds = [this] { tabs_->selectTab(roundsTab); }},
        {.y = panelTop});
    tabs_ = body_->appendItem<XDTabBar>({.maxWidth = width - buttonRoom,
                                         .uniqueNameForTabBar = "sceneScoreArchers",
                                         .tapPanels = {rounds_, scoring_}},
                                        {.y = contentTop});
    // Continues the line under the tabs to the edge.
    const double shelf = contentTop + tabs_->measure().h - 1;
    body_->add(ui::line(
        {.points = {{width - buttonRoom, shelf}, {width, shelf}}, .line = "ORANGE", .lineWidth = 2}));
    body_->appendItem(XDButton::getButton("ARCHERS", [this] { showArchers(); }, {.size = 32}),
                      {.x = width - 35, .y = contentTop});
}

void SceneScoreArchers::choose(const std::optional<Uuid>& archer) {
    if (archer && isScoringOfEarlierEvening(*archer)) {
        // This comes before the updates below, because the scoring panel looks up its end-set in
        // this state. The rounds panel ignores an archer that it already has, so it is emptied
        // here and then filled again.
        scoringStateOf(*archer).set({});
        rounds_->updatePanel({});  // else its cards would still highlight it
    }
    archer_ = archer;
    lastArcherSelectedForScoring.set(archer);
    const auto user = XLogicUser::fetchIfExists(archer);
    header->setTitleText(user ? social::shownName(*user) : tr("coach_scoringTab"));
    header->setArcherUUID(archer);
    gQuickTabs().assertJournalTab(archer);
    rounds_->updatePanel(archer);
    scoring_->updatePanel(archer);
    // Without an archer the selected tab stays as it is.
    if (archer && !XLogicSet::fetchSetIfExists(scoringStateOf(*archer).get().endSetUUID))
        tabs_->selectTab(roundsTab, true);  // to choose what to score
}

void SceneScoreArchers::showArchers() {
    constexpr double emptyTop = 52;  // the header shows through the empty top of the strip
    hideArchers();
    // The strip starts `emptyTop` above the content and is taller by as much, so its lower edge
    // stays at the bottom of the page. It therefore overlaps the header, which is brought to the
    // front afterwards.
    archers_ = page->appendItem<XDManageActiveUsers>(
        {.maxWidth = width,
         .maxHeight = height - contentTop + emptyTop,
         .coachUUID = coach_,
         .currentArcherUUID = archer_,
         .activeArcherUUIDs = activeArchersOf(coach_).get().uuids,
         .userSelectedCallback =
             [this](const std::optional<Uuid>& archer) {
                 choose(archer);
                 body_->visible(archer.has_value());  // visible while the strip of archers fades away
             },
         .userReselectedCallback = [this](const Uuid&) { hideArchers(); },
         .activeListChanged =
             [this](const std::vector<Uuid>& uuids) { activeArchersOf(coach_).set({uuids}); }},
        {.y = contentTop - emptyTop});
    header->toFront();
    body_->visible(false);
}

void SceneScoreArchers::hideArchers() {
    if (archers_) std::exchange(archers_, nullptr)->remove();
    if (body_) body_->visible(true);
}

bool SceneScoreArchers::areArchersShown() const {
    // After a choice `archers_` stays set while the strip fades, so the pointer alone does not
    // tell; the hidden body does.
    return archers_ && !body_->visible();
}

// The end-set and the end are stored before the tab is selected, because the scoring tab reads
// both when it shows. An end-set that no longer exists is ignored.
void SceneScoreArchers::score(const Uuid& endSet, const std::optional<Uuid>& end) {
    const auto set = XLogicSet::fetchSetIfExists(endSet);
    if (!set || !archer_) return;
    sendToScoring(*set, *archer_);
    scoring_->startWith(end);
    tabs_->selectTab(scoringTab);
}

/*
 * Lists tournaments that come from the cloud, and starts new matches among friends. `open` shows
 * an empty list at once and asks the cloud; the reply is turned into tournaments, and the list is
 * built anew from them. `hasAnswer_` tells whether a reply has come since the scene was opened,
 * and sorting is refused until then. A new match takes its category, friends and round one after
 * the other, each in a callback of the step before, and is created last.
 */
#include "matches/friends/SceneFindMatch.h"

#include <nlohmann/json.hpp>

#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/operations.h"
#include "display/items/XDisplaySortingText.h"
#include "display/rows/AddRow.h"
#include "events/friends/chooseFriends.h"
#include "events/friends/matchOfFriends.h"
#include "matches/tournaments/XDPickerBrowserTournament.h"
#include "model/matches/XLogicTournament.h"
#include "rounds/choice/chooseRound.h"

namespace {

const Setting<SortOrder> tournamentsSortOrder{"tournaments_sortOrder", SortOrder::Decreasing};
// Buttons are placed from the right edge. At a width of 400, the one for sorting starts at 364 and
// the one for the cloud at 326, which leaves a gap of 2.
constexpr double buttonEdge = 36;

}  // namespace

SceneFindMatch::SceneFindMatch()
    : PaperScene({.title = tr("qelMatch"), .profileCallback = XDProfileButton::DEFAULT}) {
    newMatch_ = page->appendItem<AddRow>({.maxWidth = width - 3 * buttonEdge - 8,
                                          .buttonName = "PLUS",
                                          .caption = tr("qelMatch") + "...",
                                          .shape = ButtonShape::RRECT_CHOICE,
                                          .add = [this] { chooseCategory(); }},
                                         {.x = 4, .y = contentTop});
    page->appendItem(XDButton::getButton("CLOUDRESYNC", [this] { fetchTournamentsFromCloud(); }),
                     {.x = width - 2 * buttonEdge - 2, .y = contentTop});
    page->appendItem(XDButton::getButton("REORDER", [this] { reorderTournaments(); }),
                     {.x = width - buttonEdge, .y = contentTop});
    sortingText_ = page->appendItem<XDisplaySortingText>({.box = {.maxWidth = width - 119}},
                                                         {.x = width - 84, .y = contentTop + 15});
}

void SceneFindMatch::open(const Route& route) {
    archer_ = *route.archerUUID;
    header->setArcherUUID(archer_);
    // The scene can be opened again for another archer, so the earlier answer no longer counts,
    // and the empty list replaces the earlier tournaments until the new reply is there.
    hasAnswer_ = false;
    renderTournamentList({});
    fetchTournamentsFromCloud();
}

// `renderTournamentList` calls this too, so it must cope with there being no browser yet.
void SceneFindMatch::didHide() {
    if (browser_) std::exchange(browser_, nullptr)->remove();
}

void SceneFindMatch::fetchTournamentsFromCloud() {
    const auto show = [this](const Json& reply) {
        std::vector<Ptr<XLogicTournament>> tournaments;
        // A reply without "tournaments", or with something else than an array there, gives an
        // empty list. A record that yields no tournament is skipped.
        const Json records = member<Json>(reply, "tournaments").value_or(Json());
        for (const Json& record : records.is_array() ? records : Json::array())
            if (auto tournament = XLogicTournament::populateFauxTournament(record))
                tournaments.push_back(std::move(tournament));
        // Set for an empty reply as well, since that is an answer too.
        hasAnswer_ = true;
        renderTournamentList(std::move(tournaments));
    };
    utilsCloud::findMatches({scope_, {.ok = show}});
}

void SceneFindMatch::renderTournamentList(std::vector<Ptr<XLogicTournament>> tournaments) {
    constexpr double listTop = contentTop + 36;
    // The old browser goes first, or it would stay on the page under the new one.
    didHide();
    browser_ = page->add<XDPickerBrowserTournament>(
        {.maxWidth = width,
         .maxHeight = height - listTop,
         .tournaments = sortTournaments(std::move(tournaments), tournamentsSortOrder.get()),
         .sortOrder = tournamentsSortOrder,
         .currentArcherUUID = archer_,
         .sortCallback = [this] { sortingText_->updateText(tr("sorting")); },
         .whenEmpty = tr("sceneFindMatch_noneAvailable")},
        {0, listTop});
}

void SceneFindMatch::reorderTournaments() {
    // Once there is an answer there is a browser as well, because the reply renders the list right
    // after setting the flag.
    hasAnswer_ ? browser_->switchSortOrder() : refuse();
}

void SceneFindMatch::chooseCategory() {
    std::vector<XDMultiButton::Button> buttons;
    const auto add = [&](const char* button, const char* captionKey,
                         std::function<void(const ui::Touch&)> act) {
        buttons.push_back({.buttonName = button, .callback = std::move(act), .caption = tr(captionKey)});
    };
    // Makes the callback of one button. The category is captured by value, because the call that
    // made the callback has long returned when the button is tapped.
    const auto build = [this](XEnumCategoryType category) {
        return [this, category](const ui::Touch& touch) {
            closePopup(*touch.target);
            buildNewTournament(category);
        };
    };
    // Only target and field can be chosen for a match here.
    add("NEW_TARGET", "target", build(XEnumCategoryType::TARGET));
    add("NEW_FIELD", "field", build(XEnumCategoryType::FIELD));
    nav().popup<XDBlockingMultiButton>(
        scope_, {.under = topCentreOf(*newMatch_->button), .row = {.buttons = buttons, .buttonSize = 50}});
}

void SceneFindMatch::buildNewTournament(XEnumCategoryType category) {
    events::chooseFriends(scope_, archer_, [this, category](const std::vector<Uuid>& friends) {
        // `category` and `friends` are copied, because this runs after the callback with the
        // friends has returned. Nothing is created before the round is chosen, so giving up
        // earlier leaves no match behind.
        const auto create = [category, friends](const Uuid& type, const RoundOptions& options) {
            events::createMatchOfFriends(category, type, options, friends);
        };
        chooseRoundOfMatch(scope_, category, archer_, thenBehindIndicator(scope_, create));
    });
}

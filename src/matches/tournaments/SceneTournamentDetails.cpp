/*
 * Shows one tournament on a page: an explanation and a resync button stay fixed at the top, and a
 * scrolling list of facts and matches fills the rest. The constructor lays out the fixed part and
 * measures where the list may begin. `open` then supplies the tournament, and the list is built
 * from it. A resync fetches the record again and goes through the same rendering, so the list is
 * rebuilt whole rather than patched.
 */
#include "matches/tournaments/SceneTournamentDetails.h"

#include <nlohmann/json.hpp>

#include "XDCommon/texts/oneLine.h"
#include "app/goForward.h"
#include "base/Notices.h"
#include "cloud/operations.h"
#include "display/rows/XDisplayDescriptorAndValue.h"
#include "matches/tournaments/XDisplayMatchOfTournament.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"

SceneTournamentDetails::SceneTournamentDetails() : PaperScene({.title = tr("sceneTournamentDetails_title")}) {
    const auto explanation = page->appendItem<XDText>({.text = tr("sceneTournamentDetails_Splaination"),
                                                       .x = 7,
                                                       .y = contentTop + 2,
                                                       .width = width - 54,
                                                       .font = ItalicFontName});
    page->appendItem(XDButton::getButton("CLOUDRESYNC", [this] { resyncTournament(); }),
                     {.x = width - 36, .y = contentTop});
    // The list starts below the taller of the button's 36 and the explanation's height plus 6. An
    // explanation 20 high gives contentTop + 36, one 50 high gives contentTop + 56.
    listTop_ = contentTop + std::max(36., explanation->measure().h + 6);
}

void SceneTournamentDetails::open(const Route& route) {
    tournament_ = route.tournament;
    renderTournament();
}

void SceneTournamentDetails::resyncTournament() {
    const auto take = [this](const Json& reply) {
        const auto fresh =
            XLogicTournament::populateFauxTournament(member<Json>(reply, "tournament").value_or(Json()));
        // If no tournament can be made from the reply, the page keeps the record and the list it
        // has.
        if (!fresh) return;
        tournament_ = fresh;
        renderTournament();
    };
    // This reads the uuid from the present record, so `open` must have run before the button is
    // used.
    utilsCloud::fetchTournament(tournament_->uuid, {scope_, {.ok = take}});
}

void SceneTournamentDetails::renderTournament() {
    // Each rendering adds a new list at the same place, so the former one has to go first or both
    // would be on the page. The first rendering has none to remove.
    if (list_) list_->remove();
    list_ =
        page->appendItem<XDScrollView>({.maxWidth = width, .maxHeight = height - listTop_}, {.y = listTop_});
    addHeading("sceneTournamentDetails_tournDetails");
    addFacts();
    addHeading("sceneTournamentDetails_publishedMatches");
    addMatches();
}

void SceneTournamentDetails::addHeading(const char* key) {
    list_->appendItem<XDText>(
        {.text = tr("labelAndValue", tr(key), ""), .font = BoldFontName, .fontSize = 16});
}

void SceneTournamentDetails::addFacts() {
    const auto add = [this](const char* key, const std::string& value) {
        list_->appendItem<XDisplayDescriptorAndValue>(
            {.box = {.maxWidth = width - 25}, .keywordText = tr(key), .valueText = value, .fontSize = 12});
    };
    const auto place = tournament_->location();
    add("name", oneLine(tournament_->name));
    add("sceneTournamentDetails_membershipPolicy", getDisplayString(tournament_->participationPolicyEnum));
    add("sceneTournamentDetails_tournType", getDisplayString(tournament_->tournamentTypeEnum));
    // Only a live tournament gets a location row. If its place is not found, the row says so
    // instead of being left out.
    if (tournament_->tournamentTypeEnum == XEnumTournamentType::LIVE)
        add("location", place ? place->getDisplayString() : tr("error_notPresentLocally"));
    add("description", "");
    list_->appendItem<XDText>(
        {.text = tournament_->getDescriptionString(), .width = width - 25, .font = ItalicFontName});
}

void SceneTournamentDetails::addMatches() {
    bool isShaded = false;
    for (const auto& match : tournament_->matches()) {
        // Both callbacks copy the pointer to the match, because they run on a later tap, when the
        // loop variable is gone.
        const auto visit = [match] {
            notices().playSound("newItem");
            nav().go(route::SceneMatchDetails{.match = match});
        };
        const auto showStandings = [match] { goForward(route::SceneMatchSummary{.match = match}); };
        list_->appendItem<XDisplayMatchOfTournament>({.match = match,
                                                      .maxWidth = list_->availableContentWidth(),
                                                      .isShaded = isShaded,
                                                      .tapCallback = visit,
                                                      .gotoMatchSummaryCallback = showStandings});
        // Rows alternate, starting plain: the second and fourth are shaded.
        isShaded = !isShaded;
    }
}

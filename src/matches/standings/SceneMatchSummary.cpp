/*
 * Shows the standings of one match under its name, with buttons to change the order and to update
 * the scores. The constructor builds the page without a match; open() then supplies it and has the
 * table load the scores. The table reports back through two callbacks: a selected round is shown
 * by showRoundOf(), and a new order is written to sortingText_.
 */
#include "matches/standings/SceneMatchSummary.h"

#include <nlohmann/json.hpp>

#include "matches/standings/XDisplayMatchStandings.h"
#include "matches/standings/showRoundOf.h"
#include "model/matches/XLogicMatch.h"

SceneMatchSummary::SceneMatchSummary() : PaperScene({.title = tr("sceneMatchSummary_title")}) {
    constexpr double tableTop = contentTop + 36;
    // With a width of 320 the name runs from 7 to at most 243, which leaves a gap before the first
    // button at 250.
    name_ = page->appendItem<XDText>({.x = 7,
                                      .y = contentTop + 6,
                                      .font = BoldFontName,
                                      .fontSize = 16,
                                      .color = "VERY_DARK_ORANGE",
                                      .scalingToWidthX = width - 84,
                                      .leeway = {.isName = true}});
    page->appendItem(XDButton::getButton("REORDER", [this] { table_->switchSortOrder(); }),
                     {.x = width - 70, .y = contentTop});
    page->appendItem(XDButton::getButton("CLOUDRESYNC", [this] { table_->updateScores(match_); }),
                     {.x = width - 36, .y = contentTop});
    // The sorted callback uses sortingText_, which is set only after the table is built, so it
    // must not run before this constructor has finished.
    table_ = page->appendItem<XDisplayMatchStandings>(
        {.width = width,
         .height = height - tableTop,
         .selectedCallback = [this](const Json& round) { matches::showRoundOf(scope_, round); },
         .sorted = [this](const std::string& order) { sortingText_->updateText(order); }},
        {.y = tableTop});
    sortingText_ = page->appendItem<XDisplaySortingText>({.box = {.maxWidth = width - 84}},
                                                         {.x = width - 84, .y = contentTop + 15});
}

void SceneMatchSummary::open(const Route& route) {
    // The match must not be null, since its name is read at once. It is kept because the resync
    // button needs it later.
    match_ = route.match;
    name_->setText(match_->name);
    table_->updateScores(match_);
}

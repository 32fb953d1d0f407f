/*
 * Shows the summaries of end sets and rounds, from full ones to ones without any shots. The rounds
 * are filled with shots first, and then a quick tab, an overlay or a scene is opened on them.
 * snapAfter moves to a tab of what is open, while snapScreen opens a route itself and picks the
 * way by the route's type.
 */
#include "app/routes/rounds.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "reports/XLogicReportMgrLocal.h"
#include "rounds/summaries/OverlaySummary.h"
#include "support/samples/placedShots.h"

using namespace shooting;

namespace {

void snapAfter(Sheet& sheet, const std::string& tapped, const std::string& step) {
    // The first wait lets the screen finish opening, the second lets the tapped tab appear.
    sheet.advance(1000);
    sheet.tap(tapped);
    sheet.advance(1000);
    sheet.snap(step);
}

void snapScreen(Sheet& sheet, const auto& route, const std::string& step) {
    // A route with an archer field is shown as an overlay and any other as a scene. The choice is
    // made at compile time, so each route needs to fit only its own call; a scene route that
    // gained an archer field would change sides.
    if constexpr (requires { route.archer; })
        nav().overlay(nav().showing(), route);
    else
        nav().go(route);
    sheet.advance(1000);
    sheet.snap(step);
}

const Page endSetSummary("endSetSummary", [](Sheet& sheet) {
    const auto round = newRound("FITA 720");
    placeEnds(*round, 6);
    // The tab has to be there before it can be activated.
    gQuickTabs().assertEndSetSummaryTab({.endSet = round->endSets().front(), .archer = db().currentUserUUID});
    gQuickTabs().activateTab(QuickTab::ENDSETSUMMARY);
    snapAfter(sheet, tr("plot"), "plot");
    snapAfter(sheet, "#GROUPS", "groups");
    snapAfter(sheet, tr("metrics"), "metrics");
});

const Page scoreCards("scoreCards", [](Sheet& sheet) {
    // Generic because the record may be a whole round or a single end set.
    const auto snap = [&](const auto& record, const std::string& tab, const std::string& step) {
        nav().overlay(nav().showing(), route::OverlaySummary{.archer = db().currentUserUUID, .of = record});
        snapAfter(sheet, tab, step);
    };
    const auto match =
        newRound("WA Recurve Elimination @70M", {.matchOpponentType = XEnumMatchOpponentType::MANUAL});
    // 9 + 10 + 9 = 28 meets 27, 29, 28, 30 and 26: two wins, two losses and a tie. That leaves the
    // match level at 5:5 in set points, hence the single arrow that follows.
    for (const int opponent : {27, 29, 28, 30, 26}) shootMatchEnd(*match, "9 X 9", {opponent});
    shootMatchEnd(*match, "10", {10, true});
    snap(match, tr("metrics"), "elimination");
    snap(placedPractice(8, 12, {.numberedArrows = true})->endSets().front(), tr("metrics"), "numbered");
    snap(placedPractice(30, 6), tr("metrics"), "practice");
    snap(newRound("Vegas 300")->endSets().front(), tr("plot"), "noShots");
});

const Page roundSummary(
    "roundSummary",
    [](Sheet& sheet) {
        const auto shot = [](std::string_view type, int ends) {
            const auto round = newRound(type);
            placeEnds(*round, ends);
            return round;
        };
        sheet.addQuickTabs();
        // Kept in a variable because the report at the end uses the same round.
        const auto vegas = shot("Vegas 300", 10);
        snapScreen(sheet, route::SceneSummaryRound{vegas}, "oneSet");
        snapScreen(sheet, route::SceneSummaryRound{shot("FITA Women Senior", 20)}, "fourSets");
        snapScreen(sheet, route::SceneSummaryRound{shot("NFAA/IFAA Field 280: Cub", 14)}, "field");
        snapScreen(sheet, route::SceneSummaryRound{newRound("Vegas 300")}, "empty");
        snapScreen(sheet,
                   route::OverlayRoundSummary{.archer = db().currentUserUUID,
                                              .round = vegas,
                                              .manager = std::make_shared<XLogicReportMgrLocal>()},
                   "report");
    },
    960);

}  // namespace

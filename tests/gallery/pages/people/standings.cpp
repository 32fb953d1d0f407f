/*
 * Shows the standings of a match as the cloud reports them: none, a failed answer, six archers,
 * and a round of a single end. The page and its request handler share one object, so whatever the
 * page sets there decides the next answer. Rounds and status are therefore changed before the
 * standings are opened again.
 */
#include "app/routes/matches.h"
#include "base/storage/Store.h"
#include "display/popups/XDBlockingPopup.h"
#include "gallery/Sheet.h"
#include "support/samples/matchRounds.h"

namespace {

constexpr char someone[] = "Bartholomew Featherstonehaugh-Cholmondeley of Sherwood and Loxley";

struct Scored : Cloud, matchRounds::Scores {};

// Created on the first call and kept until the program ends, so the page and answered() see the
// same state. It also outlives a run of the page, which is why the page begins by resetting the
// service and the rounds.
Scored& scored() {
    static Scored all;
    return all;
}

// Builds the handler anew for each request, around the same shared object.
test::Answer answered(const sys::Request& request) {
    return scored().before(scored().server())(request);
}

void openStandings(const XLogicMatch& match) {
    const route::XDWidgetMatchStandings route{.matchUUID = match.uuid,
                                              .currentArcherUUID = db().currentUserUUID};
    const auto panel = [route](double width, double height) { return nav().panel(route, {width, height}); };
    nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                   .title = tr("sceneMatchSummary_title"),
                                                   .userUUID = db().currentUserUUID,
                                                   .contentBuilder = panel});
}

const Page standings(
    "standings",
    [](Sheet& sheet) {
        scored().service = {};
        scored().rounds = Json::array();
        scored().connect(sheet);
        const auto match = matchRounds::newMatch("FITA Men Senior");
        openStandings(*match);
        sheet.settle();
        sheet.snap("empty");
        sheet.back();
        // The failure has to be in place before the popup opens, and 200 is restored before the
        // later steps need real answers.
        scored().status = 502;
        openStandings(*match);
        sheet.settle();
        sheet.snap("noAnswer");
        scored().status = 200;
        sheet.back();

        match->name = "The Sunday match between the two ranges of our village";
        match->save();
        const auto own = matchRounds::ownRoundIn(*match);
        const auto others = shooting::newRound("FITA Men Senior");  // the others have shot more ends
        // Own ends count 10+10+10+10+10+9 = 59, so four make 236. The others reach 48 an end, with
        // M as zero, and seven ends make 336.
        for (int end = 0; end < 4; ++end) shooting::shoot(*own, "X X 10 10 10 9");
        for (int end = 0; end < 7; ++end) shooting::shoot(*others, "X 10 10 9 9 M");
        // Starts the list with the own round, then sends one shared round under five names, with a
        // new uuid for each so that they count as different archers.
        scored().rounds = {matchRounds::sent(*own, db().currentUserUUID, "Robin")};
        for (const char* name : {"Marian", someone, "Much", "Will", "Alan"})
            scored().rounds.push_back(matchRounds::sent(*others, utilsUUID::getUUID(), name));
        settings().set("cardEvent", "closed");
        openStandings(*match);
        sheet.settle();
        sheet.snap("some");
        sheet.press("Marian");
        sheet.press("#TRAY");
        sheet.snap("tray");
        sheet.press("#SUMMARY");
        sheet.snap("summary");

        nav().go(route::SceneMatchSummary{.match = match});
        sheet.settle();
        sheet.press("Marian");
        sheet.snap("table");
        nav().go(route::SceneMatchDetails{.match = match});
        sheet.settle();
        sheet.snap("joining");

        const auto indoor = shooting::newRound("Vegas 300");
        shooting::shoot(*indoor, "X 10 9");
        // Replaces the six earlier rounds, leaving Marian alone with one end of 29.
        scored().rounds = {matchRounds::sent(*indoor, utilsUUID::getUUID(), "Marian")};
        openStandings(*matchRounds::newMatch("Vegas 300"));
        sheet.settle();
        sheet.press("Marian");
        sheet.snap("oneEndSet");
    },
    480, allServices, answered);

}  // namespace

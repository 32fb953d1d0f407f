/*
 * Shows tournaments in a browser, as cards and in their detail scenes. The tournaments are not
 * fetched: listed() and listedMatch() assemble JSON records, which populateFauxTournament turns
 * into the model objects handed to the widgets and routes. Each call makes new uuids, so two
 * records with the same name remain distinct.
 */
#include "app/routes/matches.h"
#include "base/storage/Store.h"
#include "data/sync/utilsCloudState.h"
#include "gallery/Sheet.h"
#include "matches/tournaments/XDPickerBrowserTournament.h"
#include "matches/tournaments/XDisplayCardTournament.h"
#include "model/matches/XLogicMatch.h"
#include "support/samples/matchRounds.h"

namespace {

constexpr char longTitle[] = "The Sunday tournament between the two ranges of our village by the river";

// One flag sets both publication and shooting, so a match is either fully open or fully closed.
// The round type is dereferenced at once, so "Vegas 300" must be among the known types.
Json listedMatch(const std::string& name, bool isOpen) {
    return {{"uuid", matchRounds::text(utilsUUID::getUUID())},
            {"name", name},
            {"roundTypeUUID", matchRounds::text(XLogicRoundType::findRoundTypeGivenName("Vegas 300")->uuid)},
            {"isPublished", isOpen},
            {"isShootingEnabled", isOpen},
            {"participationCounts", {{"invitedCount", 12}, {"joinedCount", 10}}}};
}

// The flag chooses a matching pair: LIVE with OPEN, or VIRTUAL with INVITE. Start and end are the
// same moment, and an empty vector gives a tournament without matches.
Ptr<XLogicTournament> listed(const std::string& name, bool isLive, std::vector<Json> matches) {
    Json record{{"uuid", matchRounds::text(utilsUUID::getUUID())},
                {"name", name},
                {"startDate", 1'700'000'000},
                {"endDate", 1'700'000'000},
                {"isPublished", true},
                {"tournamentType", isLive ? "LIVE" : "VIRTUAL"},
                {"participationPolicy", isLive ? "OPEN" : "INVITE"},
                {"location", {{"name", "Sherwood"}}}};
    record["matches"] = matches;
    return XLogicTournament::populateFauxTournament(record);
}

const Page tournaments("tournaments", [](Sheet& sheet) {
    const auto browse = [&](const std::vector<Ptr<XLogicTournament>>& found) {
        // The sort order is a stored setting, with Decreasing as its default.
        const auto list = sheet.show<XDPickerBrowserTournament>(
            {.maxWidth = 320,
             .maxHeight = 460,
             .tournaments = found,
             .sortOrder = Setting<SortOrder>{"tournaments_sortOrder", SortOrder::Decreasing},
             .currentArcherUUID = db().currentUserUUID,
             .whenEmpty = tr("matchStandings_none")});
        sheet.settle();
        return list;
    };
    settings().set("cardEvent", "closed");
    // Covers both kinds side by side: a live tournament with one open and one closed match, and a
    // virtual one with none.
    browse({listed("Spring Cup", true, {listedMatch("Gold", true), listedMatch(longTitle, false)}),
            listed(longTitle, false, {})});
    sheet.press("Spring Cup", 2);
    sheet.snap("matches");
    sheet.press({"Gold"});
    sheet.snap("match");
});

const Page tournamentCards("tournamentCards", [](Sheet& sheet) {
    for (const char* name : {"Spring Cup", longTitle})
        sheet.column->appendItem<XDisplayCardTournament>(
            {.item = listed(name, true, {}), .width = Sheet::width, .height = 84});
    sheet.settle();
});

const Page tournamentDetails("tournamentDetails", [](Sheet& sheet) {
    // The role is set before any scene opens, so that both scenes are built for a master device.
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
    const auto shown = listed(longTitle, true, {listedMatch("Gold", true), listedMatch(longTitle, false)});
    nav().go(route::SceneTournamentDetails{.tournament = shown});
    sheet.settle();
    sheet.snap("tournament");
    // The last match is the closed one with the long title, since listedMatch received false for
    // it.
    nav().go(route::SceneMatchDetails{.match = shown->matches().back()});
    sheet.settle();
    sheet.snap("match");
});

}  // namespace

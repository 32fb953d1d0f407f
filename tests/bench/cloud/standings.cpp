#include <benchmark/benchmark.h>

#include "app/routes/matches.h"
#include "bench/tools/frames.h"
#include "matches/tournaments/XDPickerBrowserTournament.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "support/OnScreen.h"
#include "support/samples/matchRounds.h"

// The time from the reply of the service to the first cards, at 3 pixels per unit.

namespace {

// 64 archers with 144 arrows each. Limit: 100 ms.
void showStandings(benchmark::State& state) {
    Cloud cloud;
    std::string reply;  // the service's reply, made before the measurement
    // The device needs the service at its construction, but the reply is made from a round that is
    // shot later. So reply is captured by reference and filled afterwards.
    const auto service = [&reply, others = cloud.server()](const sys::Request& request) -> test::Answer {
        if (request.url.find("fetchMatchScores") == request.url.npos) return others(request);
        return {{.status = 200, .body = reply}};
    };
    OnScreen device({.scale = 3, .services = allServices}, service);
    cloud.connect(device);
    const auto match = matchRounds::newMatch("FITA Men Senior");
    const auto own = matchRounds::ownRoundIn(*match);
    // Each pass shoots six arrows into the open end, so 144 arrows take 24 passes.
    for (const auto& set : own->endSets())
        while (!set->isComplete()) shooting::shoot(*shooting::openEnd(*own), "X 10 9 9 8 7");
    Json rounds = Json::array({matchRounds::sent(*own, db().currentUserUUID, "Robin")});
    // Starts at 1 because the own round is already the first of the 64. The others are the same
    // round under another uuid and name.
    for (int i = 1; i < 64; ++i)
        rounds.push_back(matchRounds::sent(*own, utilsUUID::getUUID(), "Archer " + std::to_string(i)));
    reply = Json{{"status", "ok"}, {"rounds", rounds}}.dump();
    device.settle();
    for (auto _ : state) {
        Ptr<Component> panel;
        const auto show = [&] {
            panel = device.page->appendItem(
                nav().panel(route::XDWidgetMatchStandings{.matchUUID = match->uuid,
                                                          .currentArcherUUID = db().currentUserUUID},
                            ui::Size{304, 430}));
        };
        state.SetIterationTime(secondsUntil(device, show, "Archer 1"));
        // If the old panel stayed, the next pass would find its cards at once.
        panel->remove();
        device.settle();
    }
}
BENCHMARK(showStandings)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

// A list of 500 tournaments, from their records to the first cards. Limit: 100 ms.
void showTournaments(benchmark::State& state) {
    OnScreen device({.scale = 3});
    std::vector<Ptr<XLogicTournament>> found;
    for (int i = 0; i < 500; ++i)
        found.push_back(
            XLogicTournament::populateFauxTournament({{"uuid", matchRounds::text(utilsUUID::getUUID())},
                                                      {"name", "Tournament " + std::to_string(i)},
                                                      {"startDate", 1'700'000'000 + i}}));
    device.settle();
    for (auto _ : state) {
        Ptr<Component> list;
        const auto show = [&] {
            list = device.page->appendItem<XDPickerBrowserTournament>(
                {.maxWidth = 304,
                 .maxHeight = 430,
                 .tournaments = found,
                 .sortOrder = Setting<SortOrder>{"tournaments_sortOrder", SortOrder::Decreasing},
                 .currentArcherUUID = db().currentUserUUID});
        };
        // This text names no tournament, so the wait does not depend on which ones the sort order
        // puts first.
        state.SetIterationTime(secondsUntil(device, show, "Matches: 0"));
        list->remove();
        device.settle();
    }
}
BENCHMARK(showTournaments)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace

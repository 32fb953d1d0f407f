#include <benchmark/benchmark.h>

#include <chrono>

#include "app/routes/social.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/people.h"

namespace {

// Of 200 friends with 20,000 messages, until the first cards can be read. The aim is 100 ms.
void openFriends(benchmark::State& state) {
    using Ticks = std::chrono::steady_clock;
    OnScreen device({.scale = 3});
    Transaction transaction;
    for (int i = 0; i < 200; ++i) {
        const auto friendship =
            people::relate({"Archer " + std::to_string(i)}, XEnumRelationStatus::ESTABLISHED);
        for (int message = 0; message < 100; ++message) talk::arrive({.from = friendship->requesterUUID});
    }
    transaction.commit();
    db().uncacheAll();
    device.settle();
    for (auto _ : state) {
        auto start = Ticks::now();
        nav().go(route::SceneManageRelationships{.userUUID = db().currentUserUUID,
                                                 .userType = XEnumUserType::ARCHER});
        std::chrono::duration<double> spent = Ticks::now() - start;
        for (int frame = 0; !device.find("#UNREAD"); ++frame) {
            if (frame == 20) return state.SkipWithError("no card shows");
            start = Ticks::now();
            device.nextFrame();
            spent += Ticks::now() - start;
        }
        state.SetIterationTime(spent.count());
    }
}
BENCHMARK(openFriends)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace

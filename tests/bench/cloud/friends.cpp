/*
 * Times the opening of the friends list until something marked as unread is there. The rows are
 * stored in one transaction, then the cache is emptied and the device settles, so that only the
 * time returned by secondsUntil is reported.
 */
#include <benchmark/benchmark.h>

#include "app/routes/social.h"
#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/people.h"

namespace {

// Opens the list of 200 friends, who have sent 20,000 messages, until cards can be read. Limit: 100 ms.
void openFriends(benchmark::State& state) {
    OnScreen device({.scale = 3});
    Transaction transaction;
    for (int i = 0; i < 200; ++i) {
        const auto friendship =
            people::relate({"Archer " + std::to_string(i)}, XEnumRelationStatus::ESTABLISHED);
        for (int message = 0; message < 100; ++message) talk::arrive({.from = friendship->requesterUUID});
    }
    transaction.commit();
    // Otherwise objects kept from the filling could spare the list its queries.
    db().uncacheAll();
    device.settle();
    const auto open = [] {
        nav().go(route::SceneManageRelationships{.userUUID = db().currentUserUUID,
                                                 .userType = XEnumUserType::ARCHER});
    };
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, open, "#UNREAD"));
}
BENCHMARK(openFriends)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace

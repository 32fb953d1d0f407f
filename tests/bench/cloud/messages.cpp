/*
 * Fills the message table for ten people and times one of the threads, first until its newest
 * message appears, then for the slowest frame while it is flung. Each benchmark makes its own
 * device and rows beforehand and reports only the time that its helper measures.
 */
#include <benchmark/benchmark.h>

#include "app/routes/social.h"
#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"

// A conversation of 5,000 among 50,000 messages, at 3 pixels per unit.

namespace {

Uuid fillConversations() {
    const Uuid me = db().currentUserUUID;
    std::vector<Uuid> others;
    for (int i = 0; i < 10; ++i) others.push_back(talk::person("Archer " + std::to_string(i)));
    const std::string words = "Anchor a little lower, and keep the bow arm up until the arrow lands. ";
    Transaction transaction;
    for (int i = 0; i < 50'000; ++i) {
        // The first person gets the messages 0, 10, 20 up to 49,990, which makes 5,000; so 49990
        // is the newest in the thread that is opened.
        const Uuid& other = others[i % others.size()];
        const bool isMine = i % 3 == 0;
        db().run(R"(INSERT INTO message (uuid, ownerUUID, fromUUID, toUUID, content, messageType, isRead,
                                         serverUpdateSeconds)
                    VALUES (:uuid, :from, :from, :to, :content, 'TO_USER', :isRead, :time))",
                 {{"uuid", utilsUUID::getUUID()},
                  {"from", isMine ? me : other},
                  {"to", isMine ? other : me},
                  {"content", "Message " + std::to_string(i) + ". " + words.substr(0, i % words.size())},
                  {"isRead", isMine || i < 49'000},
                  {"time", 1'700'000'000 + 60 * i}});
    }
    transaction.commit();
    return others.front();
}

// The time until the newest message can be read.
void openThread(benchmark::State& state) {
    OnScreen device({.scale = 3});
    const Uuid other = fillConversations();
    device.settle();
    const auto open = [&] {
        device.page->appendItem(nav().panel(route::XDWidgetMessages{.toUUID = other}, ui::Size{304, 430}));
    };
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, open, "Message 49990."));
}
BENCHMARK(openThread)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void flingThread(benchmark::State& state) {
    OnScreen device({.scale = 3});
    // The route's argument stores the rows, so they exist before the panel is made.
    device.page->appendItem(
        nav().panel(route::XDWidgetMessages{.toUUID = fillConversations()}, ui::Size{304, 430}));
    device.settle();
    for (auto _ : state) state.SetIterationTime(longestFrameOfFlings(device, {150, 80}, {{0, 50}, {0, 330}}));
    // The thread opens at this message, so finding it now means that a still list was timed.
    if (device.find("Message 49990.")) state.SkipWithError("the list has not moved");
}
BENCHMARK(flingThread)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace

/*
 * Fills a vertical picker with cards, lets it come to rest, then flings it and reports the longest
 * frame as the time of the single iteration. The cards stay in a local list, because the first one
 * tells at the end whether the list has moved at all.
 */
#include <benchmark/benchmark.h>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "bench/tools/frames.h"
#include "support/OnScreen.h"

// The longest frame while a list of 10,000 cards is flung, at 3 pixels per unit: from the moment when the
// finger lifts until the list rests and the new cards have faded in.

namespace {

class EventCard final : public XDPickerItem {
public:
    explicit EventCard(int number) : XDPickerItem({310, 80, styles::eventCard}), number_(number) {}

private:
    std::string preTitle() const override { return "Indoor league " + std::to_string(number_); }
    void render() override {
        XD& content = renderGroup();
        content.appendItem<XDText>(
            {.text = preTitle(), .x = 7, .y = 2, .font = BoldFontName, .fontSize = 16});
        // Eight texts a card, each different: card 3 at x 7 and y 22 shows 3 * 7 + 22, as
        // "43.000000 / 1200", since the sum is a double.
        for (const double y : {22, 35, 48, 61})
            for (const double x : {7, 140})
                content.appendItem<XDText>(
                    {.text = std::to_string(number_ * x + y) + " / 1200", .x = x, .y = y});
        content.appendItem(XDButton::getButton("SHOOT", [] {}), {.x = 270, .y = 40});
    }

    int number_;
};

void longestFrameOfFling(benchmark::State& state) {
    OnScreen device({.scale = 3});
    XDPickerItem::List cards;
    for (int number = 0; number < 10'000; ++number) cards.push_back(std::make_shared<EventCard>(number));
    const XDPicker::Options list{
        .maxWidth = 318, .maxHeight = 478, .pickerList = cards, .includeScrollBar = true};
    device.show<XDPickerVerticalCards>(list);
    // Time for the list to open, so that this isn't counted as part of the fling.
    device.advance(1000);

    for (auto _ : state)
        state.SetIterationTime(longestFrameOfFlings(device, {100, 450}, {{0, -50}, {0, -400}}));
    // The first card must have been rendered away by the fling; otherwise the figure would
    // describe a list at rest.
    if (cards[0]->state() != XDPickerItem::State::Unrendered) state.SkipWithError("the list has not moved");
}

BENCHMARK(longestFrameOfFling)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace

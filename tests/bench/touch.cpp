#include <benchmark/benchmark.h>

#include "platform/screen.h"
#include "platform/test/Device.h"

using namespace ui;

namespace {

// From a movement of the finger to the hindmost listener, in a tree of 10,000 objects, a tenth of which have
// listeners. Before each movement, 200 objects have moved. The argument is the number of objects in a group.
void touch(benchmark::State& state) {
    constexpr int objects = 10'000, moving = 200;
    const int each = int(state.range(0));
    test::Device device({.scale = 3});

    Group& scene = layer(Layer::Scene);
    int heard = 0;
    scene.add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([&heard](const Touch&) {
        ++heard;
        return true;
    });
    std::vector<NodeRef> nodes;
    for (int i = 0; i < objects / each; ++i) {
        const auto row = scene.add(group({.x = i % 16 * 20., .y = i / 16 * 480. * 16 * each / objects}));
        for (int k = 0; k < each; ++k) {
            nodes.push_back(row->add(box({.at = {k % 20 * 1., 0}, .size = {8, 8}})));
            if (k % 10 == 0) nodes.back()->onTouch([](const Touch&) { return false; });
        }
    }

    device.down({0, 0});  // the clock does not advance, so no frame is painted
    double x = 0;
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < moving; ++i) nodes[i * objects / moving]->set(Prop::Y, x);
        x = x < 300 ? x + 10 : 10;
        state.ResumeTiming();
        device.move({x, 240});
    }
    if (heard < state.iterations()) state.SkipWithError("the listener has heard too little");
}
BENCHMARK(touch)->Arg(20)->Arg(100)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace

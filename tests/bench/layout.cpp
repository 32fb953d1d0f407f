/*
 * Builds a tree of 1,000 row and label components once and times how long the stage takes to bring
 * it up to date. Each iteration first makes the tree stale, then asks for the groups again, so no
 * iteration finds finished work.
 */
#include <benchmark/benchmark.h>

#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"
#include "platform/inside/Application.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "support/PlainRun.h"

using platform::Application;

namespace {

// The worst case for a column of 100 rows with 9 labels each: every label has changed, and every row moves.
void layoutPass(benchmark::State& state) {
    Application::withoutDisplay();
    PlainRun run;
    ui::Stage stage({320, 480}, 3);
    ui::Transitions transitions;

    const auto page = stage.layer(ui::Layer::Scene).add(std::make_shared<XD>());
    const auto column = page->appendItem<XDLayoutVertical>({.maxWidth = 320, .yItemGap = 2});
    const auto first = column->appendItem<XDText>({.text = "Round"});
    std::vector<Ptr<XDText>> labels;
    for (int i = 0; i < 100; ++i) {
        // Each row counts with its 9 labels, so 100 rows give 1,000 components.
        const auto row =
            column->appendItem<XDLayoutHorizontal>({.frameStyle = styles::buttonBoxStyle,
                                                    .xItemGap = 4,
                                                    .alignmentVertically = XDLayoutHorizontal::automatic});
        for (int k = 0; k < 9; ++k)
            labels.push_back(row->appendItem<XDText>({.text = std::to_string(i + k)}));
    }
    // Done once before the timing, so that the first iteration doesn't pay for the new tree.
    stage.groups();

    for (auto _ : state) {
        for (const auto& label : labels) label->changed();
        // Flips between shown and hidden, so there is a change in each iteration; a fixed value
        // would change only the first.
        first->visible(!first->visible());
        stage.groups();
    }
}
BENCHMARK(layoutPass)->Unit(benchmark::kMicrosecond);

}  // namespace

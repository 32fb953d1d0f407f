/*
 * Lays out radios in a grid and keeps at most one chosen. A press goes to `choose`, which switches
 * the former radio off and reports the new place.
 */
#include "XDCommon/rows/RadioGrid.h"

#include <utility>

RadioGrid::RadioGrid(const Options& options) : chosen_(options.chosen), onChange_(options.onChange) {
    // There must be at least one column. With two, place 3 lands in the second column of the
    // second row, at y = 34.
    const double width = *options.maxWidth / options.columns;
    for (int place = 0; place < std::ssize(options.titles); ++place)
        radios_.push_back(appendItem<XDRadioButton>(
            {.maxWidth = width,
             .title = options.titles[place],
             .isChecked = place == chosen_,
             .stateChangeCallback = [this, place] { choose(place); },
             .fontSize = options.fontSize},
            {.x = place % options.columns * width, .y = place / options.columns * rowPitch}));
}

void RadioGrid::choose(int place) {
    // Equal places mean a press on the chosen radio, which must not be unselected.
    const std::optional<int> before = std::exchange(chosen_, place);
    if (before == place) return;
    if (before) radios_[*before]->unselect();
    if (onChange_) onChange_(place);
}

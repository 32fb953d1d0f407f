/*
 * Lays out a name row and a list of shafts ordered by diameter, then reports from them whether the
 * quiver is complete or has unsaved input.
 */
#include "equipment/setup/XDisplaySetupQuiver.h"

#include <algorithm>

#include "base/tr.h"
#include "model/equipment/XLogicQuiver.h"

XDisplaySetupQuiver::XDisplaySetupQuiver(const Options& options) : SetupForm(options.maxWidth) {
    addTitle(tr("xdSetupQuiver_Title"));
    explainChoice(tr("xdSetupQuiver_Splaination"));
    addNameRow(tr("quiverName"), quiverName_, XLogicQuiver::isQuiverNameValid);
    auto shafts = XLogicShaft::fetchAllShafts();
    // Stable, so shafts of equal diameter keep the order in which they were fetched: 5.5 (a), 4.2
    // (b), 5.5 (c) becomes b, a, c.
    std::ranges::stable_sort(shafts, {}, &XLogicShaft::diameter);
    choice_ = appendItem<equipment::ShaftChoice>({.maxWidth = width_ - 2 * margin, .shafts = shafts},
                                                 {.x = margin, .y = filled_});
}

bool XDisplaySetupQuiver::isValid() {
    return require(!quiverName_.empty(), tr("quiverName")) &&
           require(currentShaft() != nullptr, tr("shaftSize"));
}

std::optional<std::string> XDisplaySetupQuiver::unsaved() const {
    // Either a name or a shaft alone is enough to count as unsaved.
    const bool isEmpty = quiverName_.empty() && !currentShaft();
    return isEmpty ? std::nullopt : std::optional(tr("xdSetupQuiver_Title"));
}

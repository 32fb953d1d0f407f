/*
 * Asks for a distance on two wheels, one for the count and one for the unit. `columnsAt` lists the
 * units in the order of `units`, and `getDistance` uses the row as an index into the same array,
 * so that order ties the two together. The count needs no such table, because its labels start at
 * 1 and the row is the number.
 */
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"

#include "base/Error.h"
#include "base/tr.h"
#include "model/targets/XLogicDistance.h"

using display::WheelDialog;

namespace {

constexpr int farthest = 200, usual = 40;
constexpr std::string_view units[] = {"Meters", "Yards", "Feet"};  // as stored, and the keys of their texts

}  // namespace

XDisplayBlockingDialogDistance::XDisplayBlockingDialogDistance(const Options& options)
    : WheelDialog(
          options, [this] { return getDistance(); }, columnsAt(options.distance.get())) {}

std::vector<ui::Column> XDisplayBlockingDialogDistance::columnsAt(const XLogicDistance* start) {
    // A count outside the wheel starts at 40, while its unit is still looked up.
    const bool hasCount = start && start->unitCount >= 1 && start->unitCount <= farthest;
    const ui::Column count{.labels = numbers(1, farthest),
                           .start = hasCount ? start->unitCount : usual,
                           .align = ui::Align::Right};
    ui::Column unit{.align = ui::Align::Left};
    for (const std::string_view word : units) {
        unit.labels.push_back(tr(word));
        // Rows count from 1, so the size just after the push is the row of this word: 2 for
        // "Yards".
        if (start && start->unitType == word) unit.start = int(unit.labels.size());
    }
    return {count, unit};
}

Ptr<XLogicDistance> XDisplayBlockingDialogDistance::getDistance() const {
    const std::string_view unit = units[row(1) - 1];
    if (const auto distance = XLogicDistance::fetchFixedDistance(row(0), unit)) return distance;
    throw Error("Unable to determine distance selected units: " + std::to_string(row(0)) +
                " unitType: " + tr(unit));
}

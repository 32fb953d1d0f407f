/*
 * Draws a digest as bars over a grid, with values on the left and slanted labels below. The
 * constructor makes one Plot, which the three steps share. addLabels must run first because it may
 * reduce the width of the Plot, and the grid and the bars take their positions from that width.
 * Nothing is laid out again later.
 */
#include "analysis/results/XDisplayHistogram.h"

#include <cmath>
#include <numbers>

#include "XDCommon/texts/squeeze.h"
#include "analysis/results/Axis.h"
#include "platform/shapes.h"
#include "platform/transitions.h"
#include "reports/graphs/shownLabel.h"

namespace {

constexpr double valuesWidth = 40, labelsHeight = 60, growMs = 500;
constexpr double slope = 70 * std::numbers::pi / 180;  // of the labels under the bars

void paintBar(ui::Pen& pen, ui::Rect bar, const ShotStyle& style) {
    pen.box({.at = {bar.x, bar.y, ui::TopLeft}, .size = {bar.w, bar.h}, .fill = style.color});
    if (style.pattern.empty()) return;
    constexpr double stripe = 1.5, step = 4;
    // The stripes are counted from the foot of the bar, so they line up across neighbouring bars
    // of different heights. A bar from 90 down to 100 gets stripes at 96 and 92.
    for (double y = bar.y + bar.h - step; y > bar.y; y -= step)
        pen.box({.at = {bar.x, y, ui::TopLeft}, .size = {bar.w, stripe}, .fill = {"WHITE", .75}});
}

}  // namespace

struct XDisplayHistogram::Plot {
    // The digest has to stay the first member: the initializers below read it, and members are
    // initialized in the order of their declaration.
    const reports::ReportDigest& digest;
    double width, height;

    static const Bars& barsOf(const std::optional<Bars>& series) {
        // Static because a reference to it is returned. A missing series thus acts as one without
        // bars.
        static const Bars none;
        return series ? *series : none;
    }
    const Bars &first = barsOf(digest.histoData1), &second = barsOf(digest.histoData2);
    const analysis::Axis axis = analysis::axisFor(digest.minValue, digest.maxValue, digest.yAxisSuffix);

    std::size_t count() const { return std::max(first.size(), second.size()); }
    // Counting at least one bar avoids a division by zero for an empty digest.
    double slot() const { return width / double(std::max<std::size_t>(count(), 1)); }
    double heightOf(double value) const {
        const double range = axis.top - axis.bottom;
        // Values beyond the axis are cut off at its ends. On an axis from 0 to 10 with a height of
        // 190, 5 gives 95 and 12 gives 190.
        return range > 0 ? height * std::clamp((value - axis.bottom) / range, 0., 1.) : 0;
    }
};

XDisplayHistogram::XDisplayHistogram(const Options& options)
    : XDisplayItem(options.box), digest_(options.digest) {
    const double width = options.xPixels - valuesWidth;
    Plot plot{*digest_, width, options.yPixels - labelsHeight};
    addLabels(plot, width);
    addGrid(plot);
    addBars(plot);
}

// The labels are added first: the last one may need room on the right, which narrows the bars.
void XDisplayHistogram::addLabels(Plot& plot, double right) {
    const double lineHeight = ui::measure({.text = "0", .fontSize = 10}).h;
    constexpr double air = 3;
    const std::size_t mostLabels = std::min(24., std::floor(right * std::sin(slope) / (lineHeight + air)));
    const std::size_t each = (plot.count() + mostLabels - 1) / mostLabels;
    std::vector<std::shared_ptr<ui::Text>> labels;
    for (std::size_t bar = 0; bar < plot.first.size(); bar += each) {
        labels.push_back(add(ui::text(
            {.text = reports::shownLabel(plot.first[bar].label), .fontSize = 10, .color = "BLACK"})));
        squeeze(*labels.back(), 100, {.height = lineHeight});
    }
    if (labels.empty()) return;

    const double middleOfLast = (double(labels.size() - 1) * double(each) + .5) / double(plot.count());
    const double reach = labels.back()->extent().w * std::cos(slope) + lineHeight / 2 * std::sin(slope);
    // Solves for the width at which the last label ends exactly at the right edge. With right 300,
    // reach 30 and the last label under the tenth of 10 bars, that is 270 / .95, or about 284.
    plot.width = std::min(right, (right - reach) / middleOfLast);
    for (std::size_t i = 0; i < labels.size(); ++i) {
        labels[i]->anchor(ui::Left);
        // slot() already uses the reduced width here, so the labels stand under the middles of
        // their slots.
        labels[i]->set(ui::Prop::X, valuesWidth + (double(i * each) + .5) * plot.slot());
        labels[i]->set(ui::Prop::Y, plot.height + 6);
        labels[i]->set(ui::Prop::Rotation, 70);
        labels[i]->overlapsOnPurpose = true;  // only the upright boxes around the labels overlap
    }
}

void XDisplayHistogram::addGrid(const Plot& plot) {
    for (const auto& line : plot.axis.lines) {
        const double y = plot.height * (1 - line.height);
        add(ui::line({.points = {{valuesWidth, y}, {valuesWidth + plot.width, y}},
                      .line = {"GRAY_MEDIUM", .6},
                      .lineWidth = .5}));
        const auto label = add(ui::text(
            {.text = line.label, .at = {valuesWidth - 3, y, ui::Right}, .fontSize = 11, .color = "BLACK"}));
        squeeze(*label, valuesWidth - 3, {.height = label->size().h});
    }
}

void XDisplayHistogram::addBars(const Plot& plot) {
    const int series = plot.digest.histoData2 ? 2 : 1;
    // The gap shrinks with narrow slots so that bars remain: a slot of 20 with two series has a
    // gap of 2 and bars of 9, a slot of 4 a gap of 1.
    const double slot = plot.slot(), gap = std::min(2., slot / 4), barWidth = (slot - gap) / series;
    // The Plot is captured by value because the constructor's own one is gone when painting
    // happens later. Its references lead into the digest, which digest_ keeps alive.
    const auto paint = [plot, slot, gap, barWidth](ui::Pen& pen) {
        for (const auto& [bars, which] : {std::pair{&plot.first, 0}, {&plot.second, 1}})
            for (std::size_t i = 0; i < bars->size(); ++i)
                if (const auto& value = (*bars)[i].value) {
                    const double height = plot.heightOf(*value);
                    paintBar(pen,
                             {double(i) * slot + gap / 2 + which * barWidth, plot.height - height, barWidth,
                              height},
                             shotStyles[which]);
                }
    };
    // Anchored at the bottom, so that the growth in height starts from the base line.
    const auto bars = add(ui::drawing({.at = {valuesWidth, plot.height, ui::BottomLeft},
                                       .size = {plot.width, plot.height},
                                       .paint = paint}));
    ui::from(scope_, *bars, {.yScale = .01, .ms = growMs});
}

/*
 * Builds the legend once, in its constructor, as a column read from top to bottom: heading,
 * compared series, numbers of shots, limit, and then what the report includes. The steps all work
 * alike: addBlock puts a titled, framed column at the end and returns it, and the caller fills it
 * with rows. The series number, 0 or 1, ties names, counts and styles together, so the same index
 * must mean the same series in all three. The report is only read, and nothing here updates the
 * legend later.
 */
#include "analysis/results/XDisplayAnalysisLegend.h"

#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/text/shownNumber.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/enumeration.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/scoring/shots/shownShots.h"
#include "platform/shapes.h"
#include "reports/limits.h"

#include <algorithm>

using reports::Comparison, reports::Dimension;

// Joins a dimension of the report with the look of its block, so that the constructor can list
// these blocks as a table and treat them in one loop.
struct XDisplayAnalysisLegend::Included {
    Dimension dimension;
    Block block;
};

namespace {

constexpr double gapRight = 10;

ui::NodeRef marker(const char* path, double size, const ui::Paint& tint) {
    return ui::image({.file = {path}, .at = {0, 2, ui::TopLeft}, .size = ui::Size{size, size}, .tint = tint});
}

// Returns options instead of a finished text, so that a caller can still change them before the
// text is made, as addSeries does with the font size.
XDText::Options lineOf(std::string text, double room, const char* font = NormalFontName) {
    return {.text = std::move(text), .font = font, .scalingToWidthX = room, .leeway = {.isName = true}};
}

// The order of the two names is that of the series: the first belongs to styles_[0] and counts[0],
// the second to styles_[1] and counts[1]. Without a comparison both names are empty.
std::array<std::string, 2> comparedNames(const XLogicReport& report) {
    switch (report.getComparisonSelected()) {
        case Comparison::EQUIPCONFIG: {
            const auto setups = report.fetchComparisonEquipConfigs();
            // A setup that cannot be had still gets a name, so that its series keeps a row beside
            // its marker.
            const auto nameOf = [](const auto& setup) { return setup ? setup->displayString : "????"; };
            return {nameOf(setups[0]), nameOf(setups[1])};
        }
        case Comparison::CHANGE_BEFORE_AFTER: {
            const auto change = report.fetchComparisonChangeBeforeAfter().change;
            // Without a change the name is empty, but the texts for before and after are still
            // made, so the two series can be told apart.
            const std::string name = change ? change->getDisplayString() : "";
            return {tr("utilsAnalysisLegend_before", name), tr("utilsAnalysisLegend_after", name)};
        }
        case Comparison::PRACTICE_VS_COMPETITION:
            return {tr("db_enumEventType_PRACTICE"), tr("db_enumEventType_COMPETITION")};
        case Comparison::NONE:
            break;
    }
    return {};
}

}  // namespace

XDisplayAnalysisLegend::XDisplayAnalysisLegend(const Options& options)
    : XDLayoutVertical({.box = options.box,
                        .maxWidth = options.maxWidth,
                        .frameStyle = {.padding = {5, 5, 8, 2}},
                        .yItemGap = 8,
                        .alignmentHorizontally = justifyLeft}),
      report_(options.reportItem),
      styles_(options.shotStyles) {
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {options.maxWidth, 2}, .fill = {"ORANGE", .75}}));
    appendItem<XDText>({.text = tr("utilsAnalysisLegend"),
                        .font = BoldFontName,
                        .fontSize = 20,
                        .color = "DARK_ORANGE",
                        .scalingToWidthX = options.maxWidth - 20});
    // Without a comparison this block is left out, and the marker of the only series appears just
    // once, beside its count.
    if (report_->doesDoComparison()) addComparison();
    addCounts(options.shotCounts, options.fullKey);
    addLimit();
    // Without a face group the legend ends with the limit, and none of the blocks below is added.
    if (!report_->faceGroupUUID) return;

    constexpr ui::Color color = "GREEN_VERYLIGHT";
    // The order in this table is the order on the screen.
    for (const Included& included : {
             Included{Dimension::EquipConfig,
                      {"newAnalysis_equipConfigsIncluded", color, "btns2/edit/equipConfig.png"}},
             Included{Dimension::Distance,
                      {"newAnalysis_distancesIncluded", color, "btns2/edit/distance.png"}},
             Included{Dimension::Face, {"newAnalysis_facesIncluded", color, "btns2/edit/targetSize.png"}},
             Included{Dimension::ScoringStyle,
                      {"newAnalysis_scoringStylesIncluded", color, "btns2/edit/scoringStyle.png"}},
             Included{Dimension::RoundType,
                      {"newAnalysis_roundTypesIncluded", color, "btns2/nav/roundType.png"}},
         })
        addIncluded(included);
}

// The heading is the first item of the new column, so rows that the caller appends come below it.
// The returned reference stays usable because this layout holds the column.
XDLayoutVertical& XDisplayAnalysisLegend::addBlock(const Block& block) {
    const auto column =
        appendItem<XDLayoutVertical>({.maxWidth = availableContentWidth(),
                                      .frameStyle = {true, {block.color, .5}, {"GRAY_DARK", 1}, {5, 5, 2, 4}},
                                      .yItemGap = 2,
                                      .alignmentHorizontally = justifyLeft});
    // The title leaves room for the icon and a gap on both sides of it, even if there is no icon.
    // With a width of 300 the title may take 260, and the icon lies between 270 and 290.
    const double width = column->availableContentWidth(), iconSize = 20;
    const auto heading = column->appendItem<XD>({});
    heading->appendItem<XDText>({.text = trComputed(std::string(block.titleKey)),
                                 .font = BoldFontName,
                                 .fontSize = 14,
                                 .color = "DARK_ORANGE",
                                 .scalingToWidthX = width - iconSize - 2 * gapRight});
    if (block.icon)
        heading->add(ui::image({.file = {block.icon},
                                .at = {width - gapRight, 0, ui::TopRight},
                                .size = ui::Size{iconSize, iconSize}}));
    return *column;
}

// The value of which must be 0 or 1, as it indexes styles_. The pattern becomes part of the file
// name: an empty one gives shotRaw.png, and "Pattern1" gives shotRawPattern1.png.
void XDisplayAnalysisLegend::addSeries(XDLayoutVertical& block, int which, const std::string& name) {
    const ShotStyle& style = styles_[which];
    const auto row = block.appendItem<XD>({}, {.xInset = 10});
    row->add(marker(("facePlotting/shotRaw" + style.pattern + ".png").c_str(), 16, style.color));
    // Of these 50, the inset of the row takes 10 and the offset of the label 25, which leaves 15
    // free on the right.
    auto label = lineOf(name, block.availableContentWidth() - 50, BoldFontName);
    label.fontSize = 14;
    row->appendItem<XDText>(std::move(label), {.x = 25});
}

void XDisplayAnalysisLegend::addComparison() {
    auto& block = addBlock({displayKey(report_->getComparisonSelected()), "LIGHT_YELLOW"});
    const auto names = comparedNames(*report_);
    for (const int which : {0, 1}) addSeries(block, which, names[which]);
}

void XDisplayAnalysisLegend::addCounts(const std::array<int, 2>& counts, const char* fullKey) {
    auto& block = addBlock({"utilsAnalysisValuesInScope", "LIGHT_YELLOW"});
    addSeries(block, 0, shownCount(counts[0]));
    if (report_->doesDoComparison()) addSeries(block, 1, shownCount(counts[1]));
    constexpr int most = reports::mostShotsInSeries;
    // A series that just reaches the bound counts as full too, since its number alone cannot tell
    // whether more shots were left out. One full series is enough for the note, which names the
    // bound and not the actual count.
    if (fullKey && std::ranges::max(counts) >= most)
        block.appendItem(newSplaination({.text = tr(fullKey, shownCount(most)),
                                         .width = block.availableContentWidth() - 20}),
                         {.xInset = 10});
}

void XDisplayAnalysisLegend::addLimit() {
    auto& block = addBlock({"utilsAnalysisLimit", "POWDER_BLUE"});
    const auto limit = report_->getLimitData();
    const auto* known = reports::findLimit(limit.id);
    const double room = block.availableContentWidth() - 30;
    // An id that findLimit doesn't know is shown like "all", as no limit. The test of known also
    // guards the call of name() below.
    const bool isLimited = known && limit.id != "all";
    block.appendItem<XDText>(lineOf(isLimited ? known->name() : tr("noLimits"), room), {.xInset = 15});
    if (limit.id != "dateRange") return;
    // The two days are put in order, so a range entered backwards still reads from early to late,
    // and a day that is not set gets no line. std::minmax returns references into limit, which
    // must therefore outlive the loop.
    const auto [first, last] = std::minmax(limit.startTimeStamp, limit.endTimeStamp);
    for (const auto& day : {first, last})
        if (day)
            block.appendItem<XDText>(
                lineOf(utilsDate::formatted(*day, utilsDate::dayPattern), room, ItalicFontName),
                {.xInset = 25});
}

void XDisplayAnalysisLegend::addIncluded(const Included& included) {
    const Dimension dimension = included.dimension;
    // The compared setups are already shown above.
    if (dimension == Dimension::EquipConfig && report_->getComparisonSelected() == Comparison::EQUIPCONFIG)
        return;
    auto& block = addBlock(included.block);
    for (const auto& item : report_->availableItems(dimension)) {
        // The report offers more items than it may include, so each one is checked. If none
        // passes, the block consists of its heading alone.
        if (!report_->isIncluded(dimension, item.uuid)) continue;
        const auto row = block.appendItem<XD>({}, {.xInset = 10});
        row->add(marker("icons/marker.png", 8, "YELLOW_BURNT"));
        row->appendItem<XDText>(lineOf(item.displayString + "  ::  (" +
                                           shownShots(report_->shotsInScope(dimension, item.uuid)) + ')',
                                       block.availableContentWidth() - 40),
                                {.x = 13});
    }
}

/*
 * Stacks headings, tables and advice down a page, with bottom_ as the place where the next block
 * starts. Each adding method measures what it placed and moves bottom_ on, so the order of calls
 * is the order on the page. The plot does its own placing, because the face and its switch overlap
 * in height. Pressing the switch stores the new state in the record and leaves it to the caller to
 * make a new page.
 */
#include "rounds/summaries/SummaryPage.h"

#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"
#include "model/scoring/XLogicSet.h"
#include "platform/widgets.h"
#include "rounds/cards/cardTexts.h"
#include "scoring/grids/XLogicTableLayout.h"

namespace rounds {

using ui::Prop;

namespace {

constexpr double tablesLeft = 4, besideScrollBar = 8;

}  // namespace

// The right limit for tables leaves out the wider of the two obstacles, not their sum: a width of
// 320 gives 312 with no quick tabs, and 280 if they cover 40.
SummaryPage::SummaryPage(SummarySubject subject, double width, double coveredWidth)
    : subject_(std::move(subject)),
      width_(width),
      tablesRight_(width - std::max(coveredWidth, besideScrollBar)) {}

// Blocks are drawn behind the earlier ones, since a magnified face reaches over what follows it.
void SummaryPage::addBlock(ui::NodeRef block) {
    // A block is placed by its top, so it must be anchored there and have its final size by now.
    // With bottom_ at 20, a block 30 high starts at 20 and the next one at 50.
    block->set(Prop::Y, bottom_);
    bottom_ += block->extent().h;
    insert(std::move(block), 0);
}

void SummaryPage::addHeading(const std::string& text, double fontSize) {
    const auto heading = ui::text({.text = oneLine(text),
                                   .at = {width_ / 2, 0, ui::Top},
                                   .font = BoldFontName,
                                   .fontSize = fontSize,
                                   .color = "DARK_ORANGE",
                                   .embossed = true});
    // Centred text loses as much at the left as at the right. With a width of 320 and a right
    // limit of 312, it gets 2 * 312 - 320 = 304 and runs from 8 to 312.
    squeeze(*heading, 2 * tablesRight_ - width_);  // it stands in the middle, clear of the quick tabs
    addBlock(heading);
    addGap(4);
}

void SummaryPage::addAdvice(const std::string& text) {
    addBlock(ui::text({.text = text,
                       .at = {width_ / 2, 0, ui::Top},
                       .font = ItalicFontName,
                       .fontSize = 12,
                       .width = width_ - 40,
                       .align = ui::Align::Centre,
                       .color = "BLACK"}));
}

void SummaryPage::addScore(const XLogicSet& endSet) {
    addHeading(utilsScoreCard::outOf(endSet.fetchScore()));
    addGap(8);
}

void SummaryPage::addGrid(const Grid& grid) {
    // Narrowed before it is laid out, to the room between the left and right limits.
    const ui::NodeRef table =
        XLogicTableLayout::createGrid2(XLogicTableLayout::narrowed(grid, tablesRight_ - tablesLeft));
    const double own = table->extent().w;
    // Centred on the page unless that would cross the right limit. With a width of 320 and a limit
    // of 280, a table of 250 would start at 35 and end at 285, so it starts at 30 instead.
    table->set(Prop::X, std::min((width_ - own) / 2, tablesRight_ - own));
    addBlock(table);
    addGap(20);
}

void SummaryPage::addEndSet(XLogicSet& endSet) {
    // A summary of a single end-set or of an event skips this name and line.
    if (subject_.isWholeRound()) {
        addHeading(endSet.getDisplayString());
        addBlock(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width_, 2}, .fill = "ORANGE"}));
        addGap(4);
    }
    addHeading(tr("scorecard"));
    addGrid(utilsScoreCard::setToScoreCard(endSet, subject_.quiverMax(), screenSize().w));
    addHeading(tr("summaryPerformance"));
    addGrid(utilsScoreCard::setToPerformanceTable(endSet, screenSize().w));
}

void SummaryPage::addPlot(const Plot& options) {
    const bool showsGroups = subject_.showsGroups();
    // Added before the face, so that a magnified face is drawn over the switch and not under it.
    const auto row = add(groupSwitch(showsGroups, options.switched));
    row->set(Prop::X, options.centresSwitch ? (width_ - row->size().w) / 2 : 8);
    row->set(Prop::Y, bottom_ + options.diameter + 4);

    const auto plot = appendItem<XDisplayAnalysisFacePlot>({.shotData1 = subject_.shots(),
                                                            .pixelDiameter = options.diameter,
                                                            .isZoomable = true,
                                                            .doClusterAnalysis = showsGroups,
                                                            .thresholds = subject_.thresholds(),
                                                            .yLegendOffset = 30},
                                                           {.x = width_ / 2, .y = bottom_});
    // The next block starts 10 below whichever reaches lower. With the face from 20 to 320 and the
    // switch from 304 to 334, bottom_ becomes 344.
    bottom_ = std::max(bottom_ + plot->getEffectiveHeight(), row->get(Prop::Y) + row->size().h) + 10;
}

Ptr<ui::Group> SummaryPage::groupSwitch(bool isOn, std::function<void()> switched) const {
    // The lambda keeps its own copy of the subject and of the state shown. The new state is stored
    // before switched() runs, since the page built there reads it from the record.
    const auto pressed = [subject = subject_, isOn, switched] {
        subject.showGroups(!isOn);
        switched();
    };
    const auto row = ui::group();
    const ui::SwitchOptions toggle{.at = {0, 0, ui::TopLeft}, .on = isOn, .onPress = pressed};
    const auto box = row->add(ui::toggle(toggle));
    box->name = "GROUPS";
    const auto label = row->add(ui::text({.text = tr("summaryDoCluster"),
                                          .at = {box->size().w + 4, box->size().h / 2, ui::Left},
                                          .fontSize = 14,
                                          .color = "BLACK"}));
    squeeze(*label, width_ - 60);
    // Makes the title work as part of the switch: the area starts at the box's right edge and
    // covers the gap of 4 and the label.
    row->add(switchTitleArea(box, toggle, {box->size().w, 0}, label->extent().w + 4));
    return row;
}

}  // namespace rounds

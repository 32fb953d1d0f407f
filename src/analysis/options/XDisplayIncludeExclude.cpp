/*
 * Lists items under a heading that opens and closes, and tells the owner through a callback when
 * one is taken in or left out. The constructor copies the items and builds the heading; the rows
 * come with the first opening, by way of showRows and appendRows, and are afterwards only shown or
 * hidden. Single presses and the two select buttons meet in include, which changes the item and
 * the tally and then calls the owner. Counts arrive separately through updateCounts and wait in
 * counts_ until there are rows to show them.
 */
#include "analysis/options/XDisplayIncludeExclude.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/XDText.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/sql/Transaction.h"
#include "display/layouts/XDisplayLayoutHorizontal.h"
#include "display/rows/XDisplayItemHeading.h"
#include "model/scoring/shots/shownShots.h"

namespace {

constexpr double rowIndent = 4, rowHeight = 32;
constexpr double faint = .6;

}  // namespace

XDisplayIncludeExclude::XDisplayIncludeExclude(const Options& options)
    : XDisplayLayoutVertical(
          {.box = options.box, .maxWidth = options.maxWidth, .borderBox = options.borderBox, .yItemGap = 2}),
      stateChangeCallback_(*options.stateChangeCallback) {
    // Filled here once and not resized later: the callbacks of the checkboxes hold references to
    // these rows, which a reallocation would break.
    for (const Item& item : *options.items) rows_.push_back({item});
    const auto toggled = [this] {
        notices().playSound("click");
        showRows();
    };
    heading_ = appendItem<XDisplayItemHeading>(
        {.maxWidth = *options.maxWidth,
         .title = options.title,
         .iconPath = options.iconPath,
         .isSelected = !std::ranges::all_of(*options.items, &Item::isIncluded),
         .onSelectionChange = toggled});
    showTally();
    // Builds the rows at once if the heading begins selected. It reads heading_, so it has to come
    // after that is set.
    showRows();
}

// Without items, a line of text takes the place of the rows. It also keeps underHeading_ from
// staying empty, which showRows would take for a list not yet built and append again at the next
// opening.
void XDisplayIncludeExclude::appendRows() {
    if (rows_.size() > 2) appendSelectButtons();
    for (Row& row : rows_) appendRow(row);
    if (rows_.empty())
        underHeading_.push_back(appendItem<XDText>({.box = {.fixedHeight = 20},
                                                    .text = tr("newAnalysis_nothingToInclude"),
                                                    .y = 2,
                                                    .font = ItalicFontName,
                                                    .fontSize = 11,
                                                    .scalingToWidthX = *box().maxWidth - 16},
                                                   {.x = 8}));
    // Counts may have come while there were no rows; updateCounts only stored them then.
    showCounts();
}

void XDisplayIncludeExclude::appendSelectButtons() {
    using Line = XDisplayLayoutHorizontal;
    const auto line =
        appendItem<Line>({.maxWidth = *box().maxWidth, .style = Line::distributeHorizontal, .xItemGap = 8});
    line->appendItem(XDButton::getButton("SELECTALL", [this] { includeAll(true); }));
    line->appendItem(XDButton::getButton("SELECTALLNOT", [this] { includeAll(false); }));
    underHeading_.push_back(line);
}

void XDisplayIncludeExclude::appendRow(Row& row) {
    const auto pressed = [this, &row] {
        notices().playSound("click");
        include(row, row.box->isOn());
    };
    row.box = appendItem<XDisplayCheckboxOption>(
        {.box = {.fixedHeight = rowHeight},
         .maxWidth = *box().maxWidth - 8,
         .title = row.item.name,
         .subtitle = shownShots(row.item.shotCount, row.item.numberedCount),
         .isChecked = row.item.isIncluded,
         .stateChangeCallback = pressed},
        {.x = rowIndent});
    underHeading_.push_back(row.box);
}

void XDisplayIncludeExclude::Row::showCounts(int shots, int numbered) {
    isCounted = true;
    box->setSubtitle(shownShots(shots, numbered));
    box->setTextAlpha(1);
    box->set(ui::Prop::Alpha, shots > 0 ? 1 : faint);
}

void XDisplayIncludeExclude::Row::hideCounts() {
    isCounted = false;
    box->setSubtitle("");
    box->setTextAlpha(faint);
}

void XDisplayIncludeExclude::updateCounts(std::vector<reports::ItemCount> counts) {
    counts_ = std::move(counts);
    if (!underHeading_.empty()) showCounts();
}

// Until the first count, rows keep the numbers of their items. After that, an item missing from
// the counts can mean two things: if it is on, it has no shots; if it is off, its number is
// unknown and stays blank. With counts for A alone, a ticked B shows zero and an unticked C shows
// nothing.
void XDisplayIncludeExclude::showCounts() {
    if (!counts_) return;
    for (Row& row : rows_) {
        const auto found = std::ranges::find(*counts_, row.item.uuid, &reports::ItemCount::uuid);
        if (found != counts_->end())
            row.showCounts(found->shotCount, found->numberedCount);
        else
            row.box->isOn() ? row.showCounts(0, 0) : row.hideCounts();
    }
}

void XDisplayIncludeExclude::setErrorText(const std::optional<std::string>& text) {
    heading_->setSplainationText(text.value_or(""), "RED_MEDIUM");
}

// The last counts lack the shots of items that were left out. Until the next count, such an item shows all of
// its shots.
void XDisplayIncludeExclude::include(Row& row, bool isIncluded) {
    row.item.isIncluded = isIncluded;
    if (isIncluded && !row.isCounted) row.showCounts(row.item.shotCount, row.item.numberedCount);
    showTally();
    stateChangeCallback_(row.item.uuid, isIncluded);
}

void XDisplayIncludeExclude::includeAll(bool isIncluded) {
    notices().playSound("click");
    Transaction transaction;  // the callback may save the report for each row
    for (Row& row : rows_) {
        // Rows already in the wanted state are passed over, so the owner hears only of real
        // changes: with 3 of 5 included, selecting all makes 2 calls.
        if (row.item.isIncluded == isIncluded) continue;
        isIncluded ? row.box->select() : row.box->unselect();
        include(row, isIncluded);
    }
    transaction.commit();
}

// Reads the items, not the checkboxes, so it works before the rows are built. Two of five give
// 2/5.
void XDisplayIncludeExclude::showTally() {
    const auto included = std::ranges::count_if(rows_, [](const Row& row) { return row.item.isIncluded; });
    heading_->setRightText(std::to_string(included) + "/" + std::to_string(rows_.size()));
}

void XDisplayIncludeExclude::showRows() {
    if (heading_->isSelected() && underHeading_.empty()) appendRows();
    for (const ui::NodeRef& node : underHeading_) node->visible(heading_->isSelected());
}

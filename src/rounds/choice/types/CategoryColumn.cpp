/*
 * Shows a column of titles with one marked as current and reports when the archer picks another.
 * Positions count from 1, in options_.position as well as in the callback.
 */
#include "rounds/choice/types/CategoryColumn.h"

#include "platform/press.h"

namespace rounds {

CategoryColumn::CategoryColumn(Options options) : options_(std::move(options)) {
    // Rows share the height evenly but are at most 40 high: 10 titles in 300 get 30 each, 5 get
    // 40.
    const double height = std::min(40., options_.size.h / options_.titles.size());
    for (const std::string& title : options_.titles) addRow(title, height);
    markCurrent();
}

void CategoryColumn::addRow(const std::string& text, double height) {
    constexpr double margin = 4;
    const double width = options_.size.w;
    const auto row = appendItem<XD>({}, {.y = height * rows_.size()});
    // Spans the whole row, also while the plate is hidden.
    row->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, height}, .fill = "TRANSPARENT"}));
    const auto plate = row->add(ui::box({.at = {0, 2, ui::TopLeft},
                                         .size = {width, height - 4},
                                         .corner = 3,
                                         .fill = "WHITE",
                                         .line = "GREEN_DARK",
                                         .lineWidth = 1}));
    const auto title = row->appendItem<XDText>(
        {.text = text, .font = BoldFontName, .fontSize = 13, .scalingToWidthX = width - 2 * margin});
    title->moveTo(margin, (height - title->measure().h) / 2);
    rows_.push_back({plate, title});

    // Read after the push, so the first row gets position 1, as markCurrent() counts.
    ui::onRelease(*row, [this, position = int(rows_.size())] { choose(position); });
}

void CategoryColumn::choose(int position) {
    // Stores the new position and compares the old one; picking the current row again reports
    // nothing.
    if (std::exchange(options_.position, position) == position) return;
    markCurrent();
    options_.changed(position);
}

// A position that matches no row, such as 0, leaves the column without a mark.
void CategoryColumn::markCurrent() {
    for (int position = 0; const Row& row : rows_) {
        const bool isCurrent = ++position == options_.position;
        row.plate->visible(isCurrent);
        row.title->setColor(isCurrent ? "GREEN_VDARK" : ui::Color("GRAY_DARK"));
    }
}

}  // namespace rounds

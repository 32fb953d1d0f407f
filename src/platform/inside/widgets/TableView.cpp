/*
 * Shows a table in a scroll window and keeps nodes only for the rows in view. replace() computes
 * where each row begins and starts anew; show() runs after that and whenever the window shifts,
 * drops the rows that left and makes those that came. `onDraw` fills a row each time it is made,
 * so nothing put into a row outlasts its leaving the view.
 */
#include <algorithm>
#include <cmath>
#include <map>

#include "platform/inside/widgets/ScrollWindow.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

struct TableView::Rows {
    struct Shown {
        std::shared_ptr<Group> whole, content;
        NodeRef ground;
    };

    ScrollWindow& window;
    double width;
    std::function<void(Group&, int row)> onDraw;
    std::function<void(int row)> onTap;

    std::vector<Row> rows{};
    // Has one entry more than `rows`: heights of 40 and 60 give 0, 40, 100.
    std::vector<double> tops{0};  // of each row, and the end of the last
    std::map<int, Shown> shown{};

    Scope scope{};
    Timer press{};

    void replace(std::vector<Row>);
    void show();
    Shown make(int row);
    bool touched(int row, const Touch&);
};

void TableView::Rows::replace(std::vector<Row> newRows) {
    scope.clear();
    shown.clear();
    window.content().clear();
    rows = std::move(newRows);
    tops.assign(1, 0);
    for (const Row& row : rows) tops.push_back(tops.back() + row.height);
    // Spans the full height, as most rows of a long table have no node that could show how far it
    // reaches.
    window.content().add(box({.at = {0, 0, TopLeft}, .size = {width, tops.back()}, .fill = parts::clear}));
    show();
}

// Only rows in view exist.
void TableView::Rows::show() {
    const double top = window.offset();
    const auto rowAt = [this](auto edge) { return int(edge - tops.begin()); };
    // With tops of 0, 40, 100, 150, an offset of 50 and a height of 50, `first` is 1 and `end` is
    // 2. A row that begins just at the lower edge is not in view yet.
    const int first = rowAt(std::upper_bound(tops.begin(), tops.end(), top)) - 1;
    const int end = rowAt(std::lower_bound(tops.begin(), tops.end(), top + window.height()));
    std::vector<std::shared_ptr<Group>> gone;
    std::erase_if(shown, [&](const auto& entry) {
        if (entry.first >= first && entry.first < end) return false;
        gone.push_back(entry.second.whole);
        return true;
    });
    // By now `shown` no longer knows these rows.
    for (const auto& group : gone) group->remove();
    for (int row = first; row < std::min(end, int(rows.size())); ++row) {  // `onDraw` may replace all rows
        if (shown.contains(row)) continue;
        // This copy of the pointer keeps the group alive if `onDraw` replaces all rows and so
        // clears `shown`.
        const auto content = shown.emplace(row, make(row)).first->second.content;
        if (onDraw) onDraw(*content, row);
    }
}

TableView::Rows::Shown TableView::Rows::make(int row) {
    const Row& look = rows[row];
    const auto whole = window.content().add(group({.y = tops[row]}));
    const Place corner{0, 0, TopLeft};
    const NodeRef ground = whole->add(box({.at = corner, .size = {width, look.height}, .fill = look.fill}));
    // Lies between the ground and the separator, so what `onDraw` adds does not cover the line.
    const auto content = whole->add(group());
    whole->add(box({.at = {0, look.height, BottomLeft}, .size = {width, 1}, .fill = look.separator}));
    if (onTap) {
        parts::control(*whole, [this, row](const Touch& touch) { return touched(row, touch); });
        onPressKey(*whole, [this, row] { onTap(row); });
    }
    return {whole, content, ground};
}

bool TableView::Rows::touched(int row, const Touch& touch) {
    constexpr double quietMs = 80;  // a drag does not light up the row under it
    const auto known = shown.find(row);
    // The row may have left the view, or been replaced, while the finger was down.
    if (known == shown.end()) return false;
    const NodeRef ground = known->second.ground;
    if (touch.phase == Phase::Began) {
        known->second.whole->takeFocus();
        // Holds the node and the color themselves, so it does not look up the row later.
        press = scope.after(quietMs, [ground, look = rows[row].pressed] { ground->fill(look); });
        return true;
    }
    if (touch.phase == Phase::Moved) {
        Scroller::offer(*known->second.whole, touch);
        return true;
    }
    scope.cancel(press);
    ground->fill(rows[row].fill);
    const double way = std::max(std::abs(touch.x - touch.xStart), std::abs(touch.y - touch.yStart));
    // Comes last, because the handler may replace the rows. Only the place where the finger lifts
    // counts, not the way it took.
    if (touch.phase == Phase::Ended && way <= Scroller::firstDrag) onTap(row);
    return true;
}

TableView::TableView(TableOptions options)
    : ScrollView(options.view),
      rows_(std::make_unique<Rows>(*window_, options.view.size.w, std::move(options.onDraw),
                                   std::move(options.onTap))) {
    window_->shifted = [this] { rows_->show(); };
}

TableView::~TableView() {
    // The window belongs to the base class and is still there when `rows_` is gone, so it must not
    // call into it.
    window_->shifted = nullptr;
}

void TableView::rows(std::vector<Row> rows) {
    rows_->replace(std::move(rows));
}

std::shared_ptr<TableView> tableView(TableOptions options) {
    return std::make_shared<TableView>(std::move(options));
}

}  // namespace ui

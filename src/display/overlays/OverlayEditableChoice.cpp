/*
 * Shows the items of a route as rows under a header, and lets the user select, confirm, add, edit
 * and delete. The route supplies the items and does the editing; its callback then leads to
 * recreateRows, which reads the list afresh and carries the selection over. Rows are known by
 * their index in choiceList_, which cards_ and the table share. A confirmed choice leaves through
 * submit, a cancelled one through goBack and wentBack.
 */
#include "display/overlays/OverlayEditableChoice.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/oneLine.h"
#include "base/tr.h"
#include "display/cards/XDisplayCardSimpleListing.h"
#include "display/panels/XDSceneHeader.h"

namespace {

constexpr double rowHeight = XDisplayCardSimpleListing::idealHeight, roomAboveChoice = 100;

std::optional<int> firstOf(const std::vector<ChoiceItem>& items, auto fits) {
    const auto found = std::ranges::find_if(items, fits);
    return found == items.end() ? std::nullopt : std::optional(int(found - items.begin()));
}

}  // namespace

void OverlayEditableChoice::open(const Route& route) {
    route_ = route;
    const double top = addHead();
    ui::TableOptions table{.view = {.at = {0, top, ui::TopLeft},
                                    .size = {width, height - top},
                                    .background = appColors::SCROLLVIEW_BACKGROUND,
                                    .bar = appColors::SCROLLVIEW_SCROLLBAR,
                                    .room = 100},
                           .onDraw = [this](ui::Group& row, int index) { drawRow(row, index); }};
    // Without this handler and the submit button of addHead, nothing can be chosen, but items can
    // still be edited.
    if (route.canChoose) table.onTap = [this](int index) { tapRow(index); };
    list_ = panel->add(ui::tableView(table));
    recreateRows();
}

double OverlayEditableChoice::addHead() {
    panel->appendItem<XDSceneHeader>(
        {.maxWidth = width,
         .title = route_->title,
         .backCallback = [this] { goBack(); },
         .submitCallback = route_->canChoose ? [this] { submit(); } : ReleaseAction()});
    double y = contentTop;
    if (!route_->description.empty()) {
        const auto description = panel->appendItem<XDText>({.text = route_->description,
                                                            .width = width - 20,
                                                            .font = ItalicFontName,
                                                            .fontSize = 14,
                                                            .color = "VERY_DARK_ORANGE"},
                                                           {.x = 10, .y = y});
        y += description->measure().h + 10;
    }
    if (!route_->addLabel.empty()) {
        panel->appendItem(XDButton::getButton("PLUS", [this] { edit({}); }), {.x = 5, .y = y});
        panel->appendItem<XDText>({.text = oneLine(route_->addLabel),
                                   .x = 40,
                                   .y = y + 6,
                                   .font = BoldFontName,
                                   .fontSize = 18,
                                   .scalingToWidthX = width - 50});
        y += 40;
    }
    panel->add(ui::box({.at = {0, y, ui::TopLeft}, .size = {width, 2}, .fill = {"ORANGE", .5}}));
    return y + 2;
}

void OverlayEditableChoice::drawRow(ui::Group& row, int index) {
    const ChoiceItem& item = choiceList_[index];
    XDisplayCardSimpleListing::Options options{.width = width, .name = item.text, .description = item.detail};
    if (item.editable) {
        options.onEditCallback = [this, index] { edit(index); };
        options.onDeleteCallback = [this, index] { remove(index); };
    }
    const auto card = row.add<XDisplayCardSimpleListing>(options);
    card->setSelected(index == selected_);
    // Held weakly, so select passes over a row whose card no longer exists. Such a row takes its
    // look from selected_ when it is drawn again.
    cards_[index] = card;
}

// The selected item stays selected, even if it has another place now.
void OverlayEditableChoice::recreateRows(std::optional<int> insteadOfLostChoice) {
    const std::vector<ChoiceItem> before = std::exchange(choiceList_, route_->items());
    const int count = int(choiceList_.size());
    std::optional<int> choice;
    if (selected_) {
        // The selected_ index still refers to the old list here. Text and detail identify the
        // item; if two are equal in both, the first one is taken.
        choice = firstOf(choiceList_, [&old = before[*selected_]](const ChoiceItem& item) {
            return item.text == old.text && item.detail == old.detail;
        });
        if (!choice && insteadOfLostChoice < count) choice = insteadOfLostChoice;
    }
    selected_ = choice ? choice : firstOf(choiceList_, &ChoiceItem::selected);

    std::vector<ui::Row> rows;
    for (int number = 1; number <= count; ++number)
        rows.push_back(
            {rowHeight, nextRowColor(number).normal, nextRowColor(number).over, appColors::TABLEVIEW_LINE});
    // drawRow writes to cards_ by index, so it needs its new length before the table gets the
    // rows.
    cards_.assign(count, {});
    list_->rows(std::move(rows));
    select(selected_);
}

void OverlayEditableChoice::tapRow(int index) {
    index == selected_ ? submit() : select(index);
}

void OverlayEditableChoice::select(std::optional<int> index) {
    // The exchange stores the new index before the loop runs, so the first pass clears the old
    // card and the second marks the new one. If both are the same row, it is marked twice and
    // never cleared.
    for (const std::optional<int> row : {std::exchange(selected_, index), index})
        if (const auto card = row ? cards_[*row].lock() : nullptr) card->setSelected(row == index);
    // Leaves 100 units of earlier rows above the choice. For index 0 the result would be -100 and
    // is raised to 0, the top.
    list_->scrollTo(std::max(0., index.value_or(0) * rowHeight - roomAboveChoice), 500);
}

void OverlayEditableChoice::submit() {
    // A second submit during the delay replaces the first, and the choice is read only when the
    // timer fires.
    scope_.cancel(submission_);
    submission_ = scope_.afterOpen(50, [this] {
        if (!selected_) return notices().infoMessage(tr("pleaseMakeAChoice"));
        notices().playSound("update");
        nav().hideOverlay();
        if (route_->chosen) route_->chosen(*selected_);
    });
}

void OverlayEditableChoice::edit(std::optional<int> index) {
    route_->edit(index, scope_.guard([this, index] { recreateRows(index); }));
}

void OverlayEditableChoice::remove(int index) {
    route_->remove(index, scope_.guard([this](bool isDeleted) {
        if (isDeleted) recreateRows(0);
    }));
}

void OverlayEditableChoice::wentBack() {
    if (route_->cancelled) route_->cancelled();
}

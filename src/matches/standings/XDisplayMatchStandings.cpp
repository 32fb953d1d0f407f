/*
 * Shows a match's standings as a table of equally high rows. `updateScores` fetches the rounds and
 * keeps them with their match, and `renderScores` builds the table anew from what was kept, so
 * another order needs no new fetch. The order and the last selected row are stored settings, which
 * lets a rebuilt table return to that row.
 */
#include "matches/standings/XDisplayMatchStandings.h"

#include <nlohmann/json.hpp>

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "base/Notices.h"
#include "data/XLogicDatabase.h"
#include "data/settings/Setting.h"
#include "matches/standings/XDisplayCardMatchArcher.h"
#include "matches/standings/fetchStandings.h"
#include "model/matches/XLogicMatch.h"
#include "model/rounds/XLogicRoundType.h"

using matches::Standing;

namespace {

const Setting<matches::ChosenOrder> tableOrder{"matchSummarySortOrder"};
const Setting<std::string> lastSelectedRow{"lastSelectedMatchArcherCardUUID"};

class StandingsRow final : public XDPickerItem {
public:
    StandingsRow(Ptr<const Json> round, Standing standing, ui::Size size)
        : XDPickerItem({.maxWidth = size.w, .maxHeight = size.h, .style = styles::grayCard}),
          round(std::move(round)),
          standing(std::move(standing)) {}

    std::string uuid() const { return member<std::string>(*round, "uuid").value_or(""); }

    const Ptr<const Json> round;
    const Standing standing;

private:
    // `card_` is set from `render` to `derender`. The selection hooks use it unchecked, so they
    // rely on the row being rendered.
    void render() override {
        card_ = renderGroup().appendItem<XDisplayCardMatchArcher>(
            {.round = standing, .width = maxWidth(), .height = maxHeight()});
    }
    void derender() override { card_ = nullptr; }
    void _assertionsForSelected() override { card_->setSelected(true); }
    void _deassertionsForSelected() override { card_->setSelected(false); }

    Ptr<XDisplayCardMatchArcher> card_;
};

const StandingsRow& rowOf(const XDPickerItem& item) {
    return dynamic_cast<const StandingsRow&>(item);
}

}  // namespace

void XDisplayMatchStandings::updateScores(const Ptr<XLogicMatch>& match) {
    // Match and rounds change together when the answer arrives. Until then the former table stays,
    // and also if the fetch fails, as no failure callback is given.
    const auto take = [this, match](Json rounds) {
        match_ = match;
        rounds_.clear();
        for (Json& round : rounds) rounds_.push_back(std::make_shared<const Json>(std::move(round)));
        renderScores();
    };
    matches::fetchStandings(scope_, match->uuid, db().currentUserUUID, take);
}

void XDisplayMatchStandings::renderScores() {
    if (table_) table_->remove();
    const auto type = match_->roundType();
    // Room for a line per round set: two sets give 40 + 2 * 20 = 80. An unknown type counts as one
    // set, which gives 60.
    const ui::Size size{options_.width - 12, 40 + 20. * double(type ? type->roundSets.size() : 1)};
    XDPickerItem::List rows;
    for (const auto& round : rounds_)
        if (auto standing = Standing::of(*round))
            rows.push_back(std::make_shared<StandingsRow>(round, std::move(*standing), size));
    // Stable, so archers with equal scores keep the order in which their rounds came.
    std::ranges::stable_sort(rows, [order = tableOrder.get().id](const auto& one, const auto& other) {
        return matches::comesBefore(order, rowOf(*one).standing, rowOf(*other).standing);
    });

    const auto select = [this](XDPickerItem& row) {
        notices().playSound("open");
        lastSelectedRow.set(rowOf(row).uuid());
        table_->scrollToItem(row);
    };
    table_ = appendItem<XDPickerVerticalCards>(
        {.maxWidth = options_.width,
         .maxHeight = options_.height,
         .pickerList = rows,
         .itemGap = 0,
         .onItemSelectCallback = select,
         .onItemReselectCallback =
             [this](XDPickerItem& row) { (*options_.selectedCallback)(*rowOf(row).round); },
         .noPickerItemsMessage = tr("matchStandings_none")});
    // The table got a copy of `rows`, so they can still be searched here for the row chosen
    // before.
    for (const auto& row : rows)
        if (rowOf(*row).uuid() == lastSelectedRow.get()) table_->jumpToItem(*row);
}

void XDisplayMatchStandings::switchSortOrder() {
    const auto next = matches::nextOrder(tableOrder.get().id);
    tableOrder.set({next});
    // Before the first answer there is no match to render; the new order is stored all the same
    // and applies to the first table.
    if (match_) renderScores();
    notices().playSound("sort");
    if (options_.sorted) options_.sorted(tr("sceneMatchSummary_sorting", matches::nameOf(next)));
}

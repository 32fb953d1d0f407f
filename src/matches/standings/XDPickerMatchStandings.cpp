/*
 * Turns the rounds of a match into a scrolling list of archer cards and keeps them in a chosen
 * order. `listOf` makes the cards for the base class, and the constructor sorts them afterwards.
 * The order lives in a stored setting and not in the list, so a list that is built later starts
 * with the last choice.
 */
#include "matches/standings/XDPickerMatchStandings.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "data/XLogicSyslog.h"
#include "data/settings/Setting.h"
#include "matches/standings/XDPickerItemMatchStandings.h"
#include "matches/standings/showRoundOf.h"

using matches::Standing;

namespace {

const Setting<matches::ChosenOrder> sortOrder{"matchStandingsSortOrder"};

const Standing& standingOn(const XDPickerItem& card) {
    return dynamic_cast<const XDPickerItemMatchStandings&>(card).standing();
}

}  // namespace

XDPickerMatchStandings::XDPickerMatchStandings(ui::Size size, Json dataItems, const Uuid& currentArcherUUID)
    : XDPickerVerticalCards(listOf(size, dataItems, currentArcherUUID)) {
    sortPickerItems();
}

// Uses `rounds` up: a round that gets a card is moved into it, so the array is of no use to the
// caller afterwards.
XDPicker::Options XDPickerMatchStandings::listOf(ui::Size size, Json& rounds, const Uuid& viewer) {
    const auto showSummaryOf = [this](const XDPickerItem& card) {
        matches::showRoundOf(scope_, dynamic_cast<const XDPickerItemMatchStandings&>(card).round());
    };
    XDPickerItem::List cards;
    for (Json& round : rounds) {
        // Must come before the move below, which takes the content out of `round`.
        auto standing = Standing::of(round);
        if (!standing) {
            // A round without an archer costs its own card, not the whole list.
            XLogicSyslog::error("Left out of the standings, without an archer: round " +
                                member<std::string>(round, "uuid").value_or("?"));
            continue;
        }
        cards.push_back(std::make_shared<XDPickerItemMatchStandings>(
            XDPickerItemMatchStandings::Options{.dataItem = std::make_shared<const Json>(std::move(round)),
                                                .standing = std::move(*standing),
                                                .maxWidth = size.w - 12,
                                                .onSummaryCallback = showSummaryOf,
                                                .currentArcherUUID = viewer}));
    }
    return {.maxWidth = size.w,
            .maxHeight = size.h,
            .pickerList = std::move(cards),
            .justify = Justify::Right,
            .itemGap = 6,
            .onItemSelectCallback =
                [this](XDPickerItem& card) {
                    notices().playSound("click");
                    scrollToItemIfNotVisible(card);
                },
            .onItemReselectCallback = showSummaryOf,
            .noPickerItemsMessage = tr("matchStandings_none")};
}

void XDPickerMatchStandings::switchSortOrder() {
    const auto next = matches::nextOrder(sortOrder.get().id);
    // Stored before sorting, because `sortPickerItems` reads the order from the setting.
    sortOrder.set({next});
    notices().playSound("sort");
    notices().transientWarning(tr("sceneMatchSummary_sorting", matches::nameOf(next)));
    sortPickerItems();
}

void XDPickerMatchStandings::sortPickerItems() {
    // The order is read once and copied, so that one sort compares by the same rule throughout.
    sortItems([order = sortOrder.get().id](const XDPickerItem& one, const XDPickerItem& other) {
        return matches::comesBefore(order, standingOn(one), standingOn(other));
    });
}

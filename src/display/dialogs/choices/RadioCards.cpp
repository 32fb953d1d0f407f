/*
 * Fills a scrolling frame with one card for each record and keeps track of the chosen one. The
 * radio of each card reports to select, which stores the id in selected_ and switches the other
 * radios off through radios_. That id is what selected() returns, and it starts as the one given
 * in the options.
 */
#include "display/dialogs/choices/RadioCards.h"

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "base/tr.h"

namespace display {

namespace {

constexpr double cardMargin = 6, gapBetweenCards = 6;

}  // namespace

// selected_ has to be set before the cards are made, since newCard compares each row with it.
RadioCards::RadioCards(const Options& options) : selected_(options.selected) {
    const auto area = addFramedScrollingArea(*this, {0, 0, options.size.w, options.size.h});
    const double width = options.size.w - 2 * cardMargin;
    if (options.rows.empty())
        area->content().add(std::make_shared<XDText>(XDText::Options{
            .text = tr("radioCards_nothingShot"), .x = cardMargin, .y = cardMargin, .width = width}));

    // selectedTop stays 0 if no row matches, and then the list is not scrolled.
    double top = cardMargin, selectedTop = 0;
    for (const Row& row : options.rows) {
        if (row.uuid == selected_) selectedTop = top;
        const auto card = area->content().add(newCard(row, width));
        card->moveTo(cardMargin, top);
        top += card->measure().h + gapBetweenCards;
    }
    // In a list 300 high, a selected card at 400 scrolls the view to 250, so the card begins
    // halfway down. One that begins in the upper half stays where it is.
    if (selectedTop > options.size.h / 2) area->scrollTo(selectedTop - options.size.h / 2);
}

Ptr<XD> RadioCards::newCard(const Row& row, double width) {
    constexpr double height = pictureSize + 6, switchSide = 32;
    const auto card = std::make_shared<XD>();
    card->add(ui::box({.at = {0, 0, ui::TopLeft},
                       .size = {width, height},
                       .corner = 3,
                       .fill = {"WHITE", .4},
                       .line = "GRAY_MEDIUM",
                       .lineWidth = 1}));
    // A picture takes 48 of the width from the radio. The callback copies the id, because the row
    // belongs to the caller's options and may be gone when a tap comes.
    const auto radio =
        card->appendItem<XDRadioButton>({.maxWidth = width - (row.picture ? pictureSize + 8 : 4),
                                         .title = row.title,
                                         .subtitle = row.subtitle,
                                         .isChecked = row.uuid == selected_,
                                         .stateChangeCallback = [this, uuid = row.uuid] { select(uuid); }},
                                        {.x = 4, .y = (height - switchSide) / 2});
    radios_.emplace_back(row.uuid, radio);
    if (row.picture) {
        // The picture is centred on its origin, so half its size plus a margin of 4 keeps it
        // inside the right edge.
        card->appendItem(row.picture, {.x = width - pictureSize / 2 - 4, .y = height / 2});
        row.picture->set(ui::Prop::Alpha, .85);
    }
    return card;
}

// Leaves the radio of the given id as it is.
void RadioCards::select(const Uuid& uuid) {
    selected_ = uuid;
    for (const auto& [other, radio] : radios_)
        if (other != uuid) radio->unselect();
}

}  // namespace display

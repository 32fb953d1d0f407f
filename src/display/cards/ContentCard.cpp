/*
 * Draws a card from the values that content() returns, and draws it again only when they differ
 * from those last shown. updateValues() passes the drawn height to resize(), which puts the footer
 * under the content and reports the height of both. The hint hangs on the selection group instead,
 * at the card's lower edge.
 */
#include "display/cards/ContentCard.h"

#include "XDCommon/texts/squeeze.h"
#include "platform/transitions.h"

using display::drawCardContent;
using display::DrawnCard;

ContentCard::ContentCard(const Options& options)
    : XDPickerItem(options), leastHeight_(options.maxHeight), contentHeight_(leastHeight_) {}

void ContentCard::updateValues() {
    CardContent now = content();
    // Parts compare by id alone, so a new callback under an old id does not cause a redraw.
    if (state() != State::Rendered || (drawn_ && now == shown_)) return;
    if (drawn_) drawn_->remove();
    shown_ = std::move(now);
    const DrawnCard drawn = drawCardContent(shown_, {maxWidth(), leastHeight_});
    drawn_ = renderGroup().add(drawn.group);
    contentHeight_ = drawn.height;
    resize();
}

void ContentCard::derender() {
    // With drawn_ empty, the next updateValues() draws even if the values are the same.
    // makeFooter_ stays, so resize() can build the footer again.
    shown_ = {};
    drawn_ = footer_ = hint_ = nullptr;
}

void ContentCard::setFooter(double height, std::function<ui::NodeRef()> make) {
    if (footer_) std::exchange(footer_, nullptr)->remove();
    footerHeight_ = height;
    makeFooter_ = std::move(make);
    resize();
}

void ContentCard::resize() {
    // Before the first drawing, setFooter() only stores the maker; the footer is built here once
    // there is content above it.
    if (drawn_ && makeFooter_ && !footer_) footer_ = renderGroup().add(makeFooter_());
    if (footer_) footer_->set(ui::Prop::Y, contentHeight_);
    _onSizeChange({maxWidth(), contentHeight_ + footerHeight_});
    if (hint_) hint_->set(ui::Prop::Y, maxHeight());
}

// It covers the margins of this card and the next, and the gap between them.
void ContentCard::popHint(const std::string& words) {
    constexpr double middle = 1.5, height = 11, padding = 5;
    const auto hint = selectionGroup().add(ui::group({.x = maxWidth() / 2, .y = maxHeight()}));
    const auto text = ui::text(
        {.text = words, .at = {0, middle}, .font = BoldFontName, .fontSize = 9, .color = "LIGHT_YELLOW"});
    // This must come before the box is made, which takes its width from the squeezed text.
    squeeze(*text, maxWidth() - 4 * padding);
    hint->add(ui::box({.at = {0, middle},
                       .size = {text->extent().w + 2 * padding, height},
                       .corner = height / 2,
                       .fill = "VERY_DARK_ORANGE"}));
    hint->add(text);
    ui::to(scope_, *hint, {.alpha = 0, .ms = 300, .delay = 1500});
    hint_ = hint;
}

void ContentCard::hideHint() {
    if (hint_) hint_->visible(false);
}

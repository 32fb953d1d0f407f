/*
 * Shows one page at a time and cross-fades to the next. An arrow leads to `turnTo`, which may
 * refuse the turn, and from there to `showPage`, which makes the page if the map has none, fades
 * the old one out and the new one in. Pages stay in the map, hidden, until `dropPagesFrom` removes
 * them.
 */
#include "display/panels/Wizard.h"

#include <utility>

#include "XDCommon/buttons/XDButton.h"
#include "platform/shapes.h"

Wizard::Wizard(const Look& look) : look_(look), stack_(appendItem<XD>({}, {.y = look.pageTop})) {
    const XDButton::Overrides arrow{.size = look.arrowSize};
    const auto back = [this] { onLastButtonRelease(); };
    const auto forward = [this] { onNextButtonRelease(); };
    last_ = appendItem(XDButton::getButton("ARROW_LEFT", back, arrow), {.x = look.arrowInset});
    next_ = appendItem(XDButton::getButton("ARROW_RIGHT", forward, arrow),
                       {.x = look.width - look.arrowInset - look.arrowSize});
}

bool Wizard::handleBackKeyReleased() {
    return pages_.contains(shown_) && pages_[shown_]->handleBackKeyReleased();
}

void Wizard::turnTo(int page) {
    // `willTurn` stands last, so it is asked only about a page that exists, and not about a tap
    // that comes during the fade.
    if (secondTap_.isExpected(look_.fadeMs) || page < 0 || page >= pageCount() || !willTurn(shown_, page))
        return;
    showPage(page);
    secondTap_.expect();
}

void Wizard::showPage(int page) {
    if (!pages_.contains(page)) {
        // Made before the map gets its entry: if `makePage` throws, no empty page is left to be
        // taken for a finished one.
        const Ptr<XD> content = makePage(page);
        pages_[page] = stack_->appendItem(std::make_shared<XDisplayItem>());
        pages_[page]->visible(false);
        pages_[page]->appendItem(content);
    }
    // After a turn from 0 to 1 and back, the shield still lies on page 0 and would swallow its
    // touches.
    if (shield_) std::exchange(shield_, nullptr)->remove();
    if (page != shown_ && pages_.contains(shown_)) fadeOut(*pages_[shown_]);
    shown_ = page;
    pages_[page]->toFront();
    pages_[page]->showDisplayItem(look_.fadeMs);

    constexpr double leadsOn = .8, leadsNowhere = .3;
    last_->set(ui::Prop::Alpha, page > 0 ? leadsOn : leadsNowhere);
    next_->set(ui::Prop::Alpha, page + 1 < pageCount() ? leadsOn : leadsNowhere);
}

// While a page fades out, it takes no touches: they are meant for the next page.
void Wizard::fadeOut(XDisplayItem& page) {
    shield_ = page.add(
        ui::box({.at = {0, 0, ui::TopLeft}, .size = {look_.width, page.measure().h}, .fill = "TRANSPARENT"}));
    shield_->onTouch([](const ui::Touch&) { return true; });
    shield_->onTap([](const ui::Tap&) { return true; });
    page.hideDisplayItem(look_.fadeMs);
}

void Wizard::dropPagesFrom(int page) {
    // `shown_` keeps its number even if its page goes, so its page must be looked up with
    // `contains` first.
    for (auto dropped = pages_.lower_bound(page); dropped != pages_.end(); dropped = pages_.erase(dropped))
        dropped->second->remove();
}

#include "rounds/cards/BrowserCard.h"

#include <algorithm>

#include "XDCommon/texts/squeeze.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "platform/transitions.h"

BrowserCard::BrowserCard(const Uuid& uuid, BrowserLevel level, ui::Size size, const CardStyle& style)
    : XDPickerItem({.maxWidth = size.w,
                    .maxHeight = size.h,
                    .style = style,
                    .styleWarning = styles::cardWarning,
                    .renderDelay = 0}),
      uuid(uuid),
      level(level),
      contentSize_(size) {}

ReleaseAction BrowserCard::actionFor(const std::function<void(const Uuid&)>& callback) const {
    if (!callback) return {};
    return [callback, record = uuid] { callback(record); };
}

void BrowserCard::showChildren() {
    showSubPickers(childCards());
    expand();
    if (hint_) hint_->visible(false);
}

void BrowserCard::hideChildren() {
    hideSubPickers();
    unexpand();
}

bool BrowserCard::hasOutdatedChildren() const {
    const auto uuidOf = [](const Ptr<XDPickerItem>& card) { return dynamic_cast<BrowserCard&>(*card).uuid; };
    return isOpen() && !std::ranges::equal(subPickers(), childCards(), {}, uuidOf, uuidOf);
}

void BrowserCard::updateValues() {
    CardContent now = content();
    if (drawn_ && now == shown_) return;
    if (drawn_) drawn_->remove();
    shown_ = std::move(now);
    drawn_ = renderGroup().add(drawCardContent(shown_, contentSize_));
}

void BrowserCard::derender() {
    shown_ = {};
    drawn_ = hint_ = nullptr;
}

void BrowserCard::_assertionsForSelected() {
    if (!isOpen()) popHint();
    const Tray own = tray();
    if (std::ranges::any_of(own.actions, [](const auto& action) { return bool(action.second); }))
        selectionGroup().appendItem<XDisplayActionTray>(
            {.name = own.name, .rowWidth = maxWidth(), .actions = own.actions, .skipCloseOnNoteTap = true});
}

// On a plate, for on a full card it lies over the last line.
void BrowserCard::popHint() {
    const auto hint = selectionGroup().add(ui::group({.x = 4, .y = contentSize_.h - 2}));
    const auto text = ui::text({.text = tr("nav_rowTouch"),
                                .at = {3, -6, ui::Left},
                                .font = ItalicFontName,
                                .fontSize = 10,
                                .color = "GREEN_DARK"});
    squeeze(*text, maxWidth() / 2 - 10);
    hint->add(ui::box({.at = {0, 0, ui::BottomLeft},
                       .size = {text->extent().w + 6, 12},
                       .corner = 3,
                       .fill = "LIGHT_YELLOW"}));
    hint->add(text);
    hint->set(ui::Prop::XScale, 2);
    hint->set(ui::Prop::YScale, 2);
    ui::to(scope_, *hint, {.xScale = 1, .yScale = 1, .ms = 1600, .delay = 200});
    ui::to(scope_, *hint,
           {.alpha = 0, .ms = 300, .delay = 1500});  // late: half faded, neither text can be read
    hint_ = hint;
}

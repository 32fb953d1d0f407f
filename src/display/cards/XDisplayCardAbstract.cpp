/*
 * Lays two hidden tints and the bottom line before a derived card adds its content, which
 * therefore lies above them. Selection and warning switch their own tints and can both be on.
 */
#include "display/cards/XDisplayCardAbstract.h"

#include "platform/shapes.h"

XDisplayCardAbstract::XDisplayCardAbstract(ui::Size size) : cardWidth(size.w), cardHeight(size.h) {
    selectRect_ = addTint("CARD_SELECTED");
    warningRect_ = addTint({"RED", .1});
    add(ui::box({.at = {0, cardHeight, ui::BottomLeft}, .size = {cardWidth, 2}, .fill = "GREEN_VDARK"}));
}

ui::NodeRef XDisplayCardAbstract::addTint(ui::Paint color) {
    const auto tint =
        add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {cardWidth, cardHeight}, .fill = color}));
    tint->visible(false);
    return tint;
}

void XDisplayCardAbstract::setSelected(bool isSelected) {
    selectRect_->visible(isSelected);
    isSelected ? _assertionsForSelected() : _deassertionsForSelected();
}

void XDisplayCardAbstract::setWarning(bool isOn) {
    warningRect_->visible(isOn);
    // Under a warning the selection tint fades to a fifth, so that it does not drown the faint
    // red.
    selectRect_->set(ui::Prop::Alpha, isOn ? .2 : 1);
}

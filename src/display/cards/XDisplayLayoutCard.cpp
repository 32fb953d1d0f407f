#include "display/cards/XDisplayLayoutCard.h"

#include <utility>

XDisplayLayoutCard::XDisplayLayoutCard(const Options& options)
    : XDisplayLayout({options.box, options.frameStyle}), options_(options) {}

void XDisplayLayoutCard::setSelected(bool isSelected) {
    const CardStyle::Look& look = options_.normalStyle.look(isSelected);
    const CardStyle& border = warningEnabled_ ? options_.warningStyle : options_.normalStyle;
    setBorderColor({border.look(isSelected).borderColor, options_.frameStyle.line.alpha});
    setBorderSize(look.borderSize);
    setBackgroundColor({look.backgroundColor, options_.frameStyle.fill.alpha});

    if (std::exchange(isSelected_, isSelected) == isSelected) return;
    isSelected ? _assertionsForSelected() : _deassertionsForSelected();
}

void XDisplayLayoutCard::setWarning(bool isOn) {
    warningEnabled_ = isOn;
    setSelected(isSelected_);
}

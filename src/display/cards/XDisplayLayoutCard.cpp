/*
 * Paints a layout's border and background from its card styles, depending on selection and
 * warning. Both kinds of change go through setSelected(), which repaints at every call.
 */
#include "display/cards/XDisplayLayoutCard.h"

#include <utility>

namespace {

// Clears the padding and forces a border box, whatever the caller chose, so that setSelected() has
// one to colour.
XDisplayLayout::Options bareWithBox(XDisplayLayout::Options options) {
    options.box.padLeft = options.box.padRight = options.box.padTop = options.box.padBottom = 0;
    options.borderBox.createBorderBox = true;
    return options;
}

}  // namespace

XDisplayLayoutCard::XDisplayLayoutCard(const Options& options)
    : XDisplayLayout(bareWithBox({options.box, options.borderBox})), options_(options) {}

void XDisplayLayoutCard::setSelected(bool isSelected) {
    const CardStyle::Look& look = options_.normalStyle.look(isSelected);
    const CardStyle& border = warningEnabled_ ? options_.warningStyle : options_.normalStyle;
    setBorderColor({border.look(isSelected).borderColor, options_.borderBox.borderAlpha});
    setBorderSize(look.borderSize);
    setBackgroundColor({look.backgroundColor, options_.borderBox.backgroundAlpha});

    // The hooks run only when the selection really changes. setWarning() passes the current value,
    // so it repaints without calling them.
    if (std::exchange(isSelected_, isSelected) == isSelected) return;
    isSelected ? _assertionsForSelected() : _deassertionsForSelected();
}

void XDisplayLayoutCard::setWarning(bool isOn) {
    warningEnabled_ = isOn;
    setSelected(isSelected_);
}

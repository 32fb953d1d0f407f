/*
 * Swaps the caller's style for that of cards on bare paper before the base is built.
 */
#include "XDCommon/lists/XDPickerVerticalCards.h"

#include "platform/shapes.h"

namespace {

XDPicker::Options onBarePaper(XDPicker::Options options) {
    options.style = styles::pickerCards;
    return options;
}

}  // namespace

XDPickerVerticalCards::XDPickerVerticalCards(Options options, bool includeLine)
    : XDPickerVertical(onBarePaper(std::move(options))) {
    // Starts at -1 and reaches one unit past the right edge.
    if (includeLine)
        content().add(ui::box({.at = {-1, 0, ui::Left}, .size = {maxWidth() + 2, 2}, .fill = "ORANGE"}));
}

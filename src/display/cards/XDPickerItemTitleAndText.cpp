/*
 * Stacks a title, scaled to the card's width, over a text of the same width, and reports their
 * joint height as the item's size.
 */
#include "display/cards/XDPickerItemTitleAndText.h"

#include "XDCommon/texts/XDText.h"

namespace {

constexpr double inset = 5;

}  // namespace

XDPickerItemTitleAndText::XDPickerItemTitleAndText(Options options)
    : XDPickerItem(options.card), title_(options.title), text_(options.text) {}

void XDPickerItemTitleAndText::render() {
    const double width = maxWidth() - 2 * inset;
    const auto title = renderGroup().appendItem<XDText>(
        {.text = title_, .x = inset, .font = BoldFontName, .scalingToWidthX = width});
    // Measured after the title has been scaled, because the text starts where the title ends.
    const double titleHeight = title->measure().h;
    const auto text = renderGroup().appendItem<XDText>(
        {.text = text_, .x = inset, .y = titleHeight, .width = width, .font = ItalicFontName});
    _onSizeChange({maxWidth(), titleHeight + text->measure().h});
}

/*
 * Places the button at the left and the caption beside it, and gives both the same action.
 */
#include "display/rows/AddRow.h"

#include "platform/press.h"

AddRow::AddRow(const Options& options)
    : button(
          appendItem(XDButton::getButton("PLUS", *options.add, {.shape = options.shape, .hasLabel = true}))) {
    constexpr double captionX = 38;
    button->name = *options.buttonName;
    // A maxWidth of 300 leaves 300 - 38 = 262 for the caption, which is scaled to fit.
    const auto caption = appendItem<XDText>({.text = *options.caption,
                                             .font = BoldFontName,
                                             .fontSize = options.fontSize,
                                             .scalingToWidthX = *options.maxWidth - captionX,
                                             .leeway = {.isName = options.hasName}});
    caption->moveTo(captionX, (button->measure().h - caption->measure().h) / 2);
    ui::onRelease(*caption, *options.add, {.keys = ui::Press::Nothing});
}

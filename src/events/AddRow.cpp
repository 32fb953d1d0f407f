/*
 * Places a plus button and a caption side by side and gives both the same action, so the text can
 * be pressed like the button.
 */
#include "events/AddRow.h"

#include "platform/widgets.h"

AddRow::AddRow(const Options& options)
    : button(appendItem(XDButton::getButton("PLUS", *options.add, {.shape = options.shape}))) {
    constexpr double captionX = 38;
    button->name = *options.buttonName;
    const auto caption = appendItem<XDText>({.text = *options.caption,
                                             .x = captionX,
                                             .y = 7,
                                             .font = BoldFontName,
                                             .fontSize = 16,
                                             .scalingToWidthX = *options.maxWidth - captionX});
    // Holds its own copy of the action, which must outlast the constructor's options. A release
    // that does not count does nothing.
    const auto release = [add = *options.add](const ui::Touch& touch, bool counts) {
        if (counts) add(touch);
    };
    ui::onPress(*caption, {.began = [] {}, .ended = release});
}

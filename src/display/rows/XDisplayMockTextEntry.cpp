/*
 * Draws a framed box with one line of text in it and hands each tap to the owner's callback. The
 * shown text may be shortened, while the full text is kept beside it for `getText`.
 */
#include "display/rows/XDisplayMockTextEntry.h"

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "platform/press.h"

// The label starts 5 from the left edge, so 12 less leaves 7 at the right: a field of 200 gives
// the text 188, from 5 to 193.
XDisplayMockTextEntry::XDisplayMockTextEntry(const Options& options)
    : XDisplayItem(options.box), textWidth_(options.rectWidth - 12) {
    const double width = options.rectWidth;
    name = options.box.id;
    add(ui::box({.at = {0, 0, ui::Left}, .size = {width, 32}, .fill = "TRANSPARENT"}));  // room for a thumb
    add(ui::box({.at = {0, 0, ui::Left},
                 .size = {width, 18},
                 .fill = {"WHITE", .8},
                 .line = "VERY_DARK_ORANGE",
                 .lineWidth = 1}));
    label_ = add(ui::text({.at = {5, 0, ui::Left}, .fontSize = 14, .color = "BLACK"}));
    if (options.isRequired)
        add(ui::text({.text = "*", .at = {width + 2, 4, ui::Left}, .fontSize = 24, .color = "RED"}));
    // Needs `label_`, so it comes after the label is made.
    setText(options.textValue);

    if (options.tapCallback) ui::onRelease(*this, options.tapCallback);
}

void XDisplayMockTextEntry::setText(const std::string& text) {
    text_ = text;
    label_->text(oneLine(text));
    squeeze(*label_, textWidth_, {.isName = true});
}

/*
 * Sets a bold keyword and beside it an italic value, which setValue can replace.
 */
#include "display/rows/XDisplayDescriptorAndValue.h"

XDisplayDescriptorAndValue::XDisplayDescriptorAndValue(const Options& options) : XDisplayItem(options.box) {
    const auto descriptor = appendItem<XDText>({.text = tr("labelAndValue", options.keywordText, ""),
                                                .font = BoldFontName,
                                                .fontSize = options.fontSize,
                                                .color = "GRAY_DARK"});
    // The keyword is measured first because the value follows it: 80 wide, it puts the value at
    // 85, and a maxWidth of 300 leaves 215 for wrapping. A width of 0 means no wrapping.
    const double left = descriptor->measure().w + 5;
    value_ = appendItem<XDText>({.text = options.valueText.text,
                                 .x = left,
                                 .width = box().maxWidth ? *box().maxWidth - left : 0,
                                 .font = ItalicFontName,
                                 .fontSize = options.fontSize,
                                 .color = options.valueTextColor});
}

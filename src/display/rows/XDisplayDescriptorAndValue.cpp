#include "display/rows/XDisplayDescriptorAndValue.h"

XDisplayDescriptorAndValue::XDisplayDescriptorAndValue(const Options& options) : XDisplayItem(options.box) {
    const auto descriptor = appendItem<XDText>({.text = tr("labelAndValue", options.keywordText, ""),
                                                .font = BoldFontName,
                                                .fontSize = options.fontSize,
                                                .color = "GRAY_DARK"});
    value_ = appendItem<XDText>({.text = options.valueText.text,
                                 .x = descriptor->measure().w + 5,
                                 .font = ItalicFontName,
                                 .fontSize = options.fontSize,
                                 .color = options.valueTextColor});
}

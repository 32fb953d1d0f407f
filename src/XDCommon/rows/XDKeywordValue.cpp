/*
 * Shows a keyword and its value in one of two layouts, with an optional button at the left. The
 * constructor makes the texts and notes the button's width, and `updatePositions` then shares out
 * the rest. The setters change a text and call `changed`, since a new length can shift that share.
 */
#include "XDCommon/rows/XDKeywordValue.h"

#include <algorithm>

#include "XDCommon/texts/squeeze.h"

namespace {

constexpr double valueIndent = 10, gap = 2, spare = 5, besideButton = 4;

Ptr<XD> buttonOf(const XDKeywordValue::Options& options) {
    // A button takes precedence over a toggle, and toggle options without `isMultiLine` are
    // ignored.
    if (const auto& button = options.buttonOptions)
        return XDButton::getButton(*button->buttonName, *button->callback, button->overrides);
    if (options.isMultiLine && options.toggleOptions)
        return std::make_shared<XDToggleButton>(*options.toggleOptions);
    return nullptr;
}

}  // namespace

XDKeywordValue::XDKeywordValue(const Options& options)
    : XD(options.box.withWidth(*options.maxWidth)),
      isMultiLine_(options.isMultiLine),
      fontSize_(options.fontSize) {
    // Without a button the width stays 0, which the layout reads as no button.
    if (const auto button = buttonOf(options)) buttonWidth_ = appendItem(button)->measure().w;
    descriptor_ = add(ui::text({.text = tr("labelAndValue", *options.keywordText, ""),
                                .at = {0, 0, ui::TopLeft},
                                .font = BoldFontName,
                                .fontSize = options.fontSize,
                                .color = "GRAY_DARK"}));
    // At font size 12 a value of several lines starts at y = 14. Only that form gets a width to
    // wrap in.
    value_ = add(
        ui::text({.text = options.valueText.text,
                  .at = {buttonWidth_ + valueIndent, isMultiLine_ ? options.fontSize + gap : 0, ui::TopLeft},
                  .font = ItalicFontName,
                  .fontSize = options.fontSize,
                  .width = isMultiLine_ ? options.maxWidth - buttonWidth_ - valueIndent : 0,
                  .color = options.valueTextColor}));
}

void XDKeywordValue::setValue(const TextArgument& value) {
    if (value.text == value_->text()) return;
    value_->text(value.text);
    changed();
}

void XDKeywordValue::setDescription(const std::string& text) {
    descriptor_->text(text);
    changed();
}

void XDKeywordValue::updatePositions(bool) {
    const double width = *box().maxWidth;
    const double left = buttonWidth_ > 0 ? buttonWidth_ + besideButton : 0;
    descriptor_->set(ui::Prop::X, left);
    if (isMultiLine_) {
        squeeze(*descriptor_, width - buttonWidth_ - valueIndent);
        return;
    }
    // Measured afresh from the text, because `value_` itself may still be squeezed from an earlier
    // layout.
    const double wanted =
        ui::measure({.text = value_->text(), .font = ItalicFontName, .fontSize = fontSize_}).w;
    // The keyword may have what the value leaves over, but at least half. Of 200 units with no
    // button, a value of 50 leaves it 145, and a value of 150 leaves it 95.
    squeeze(*descriptor_, std::max(width / 2, width - wanted) - spare - left);
    const double keyword = descriptor_->extent().w, inset = std::max(left, gap);
    value_->set(ui::Prop::X, keyword + inset);
    // Uses the keyword's real extent: if that is 95, the value may take 100.
    squeeze(*value_, width - keyword - std::max(inset, spare));
}

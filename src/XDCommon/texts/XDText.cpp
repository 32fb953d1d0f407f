/*
 * Wraps a text node that is placed by an anchor derived from its alignment. The full text is kept
 * beside the label, because squeezing may cut what the label holds. Construction and each real
 * change of the text end with a new squeeze.
 */
#include "XDCommon/texts/XDText.h"

namespace {

ui::Anchor anchorOf(ui::Align align) {
    if (align == ui::Align::Left) return ui::TopLeft;
    return align == ui::Align::Right ? ui::TopRight : ui::Top;
}

}  // namespace

// Wrapping rules out squeezing: with a width of 100, a scalingToWidthX of 80 is dropped and the
// text wraps at 100.
XDText::XDText(Options options)
    : XD(std::move(options.box)),
      anchor_(anchorOf(options.align)),
      scalingToWidthX_(options.width > 0 ? std::nullopt : options.scalingToWidthX),
      leeway_(options.leeway),
      text_(options.text) {
    // text_ has its copy by now, so the option may be moved from.
    label_ = add(ui::text({.text = std::move(options.text),
                           .at = {options.x, options.y, anchor_},
                           .font = std::move(options.font),
                           .fontSize = options.fontSize,
                           .width = options.width,
                           .align = options.align,
                           .color = options.color,
                           .embossed = options.embossed}));
    scaleText();
}

void XDText::setText(const std::string& text) {
    // Compares with the full text, not with that of the label, which may end in "…".
    if (text == getText()) return;
    label_->text(text_ = text);
    scaleText();
    changed();
}

void XDText::hangOnBottomEdge() {
    label_->anchor({anchor_.x, 1});
}

void XDText::scaleText() {
    if (scalingToWidthX_) squeeze(*label_, *scalingToWidthX_, leeway_);
}

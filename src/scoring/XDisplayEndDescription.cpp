/*
 * Builds a dark plate with a text and a cross on it, and hides the whole item when a touch is
 * released on the plate. Setting the text measures it anew and sizes the plate around it. The
 * placing functions use the same measured height, so call them after the text has been set.
 */
#include "scoring/XDisplayEndDescription.h"

#include "app/look/fonts.h"
#include "platform/press.h"

namespace {

constexpr double textWidth = 256, textMargin = 10, headroom = 35;  // so narrow that the quick tabs stay free

}  // namespace

XDisplayEndDescription::XDisplayEndDescription(Options options) : XDisplayItem(std::move(options.box)) {
    plate_ = add(ui::box({.at = {0, 0, ui::Top},
                          .corner = 10,
                          .fill = {"BLACK", .85},
                          .line = {"BLACK", .5},
                          .lineWidth = 3}));
    text_ = add(ui::text({.font = ItalicFontName, .fontSize = 15, .width = textWidth, .color = "WHITE"}));
    cross_ = add(ui::text({.text = "\uF156", .font = "icons", .fontSize = 22, .color = {"WHITE", .8}}));
    plate_->name = "DESCRIPTION";
    overlapsOnPurpose = true;
    ui::onRelease(*plate_, [this] { hideDescription(); }, {ui::Press::OnIt});
    setDescription({});
    hideDescription();
}

void XDisplayEndDescription::setDescription(const std::string& text) {
    text_->text(text);
    // The text is centred on the origin, so the plate reaches further up than down. A text 40 high
    // gives a top of -55 and a plate 85 high, which ends at 30.
    const double height = text_->size().h, top = -height / 2 - headroom;
    plate_->set(ui::Prop::Y, top);
    plate_->set(ui::Prop::Width, textWidth + 2 * textMargin);
    plate_->set(ui::Prop::Height, headroom + height + textMargin);
    cross_->set(ui::Prop::X, textWidth / 2 - textMargin);
    cross_->set(ui::Prop::Y, top + 2 * textMargin);
}

bool XDisplayEndDescription::fitsBetween(double top, double bottom) const {
    return headroom + text_->size().h + textMargin <= bottom - top;
}

void XDisplayEndDescription::keepBetween(double top, double bottom) {
    const double half = text_->size().h / 2;
    // The upper limit is applied last and therefore wins. Between 0 and 100, a text 40 high may
    // lie from 55 to 70, but one 80 high gets 50 and 75, and is put at 75.
    const double lowest = bottom - textMargin - half, highest = top + headroom + half;
    set(ui::Prop::Y, std::max(highest, std::min(get(ui::Prop::Y), lowest)));
}

/*
 * Draws a bordered plate with a caption that appears at once and then fades away. It is built
 * transparent and stays so until updateText fits the plate to the text and starts the fade.
 */
#include "display/items/XDisplaySortingText.h"

#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "platform/transitions.h"

XDisplaySortingText::XDisplaySortingText(Options options) : XDisplayItem(std::move(options.box)) {
    plate_ = add(ui::box(
        {.at = {5, 0, ui::Right}, .corner = 5, .fill = "LIGHT_YELLOW", .line = "BLACK", .lineWidth = 1}));
    caption_ = add(ui::text({.at = {0, 0},
                             .font = BoldFontName,
                             .fontSize = 14,
                             .align = ui::Align::Centre,
                             .color = "DARK_ORANGE",
                             .embossed = true}));
    overlapsOnPurpose = true;  // it covers the caption of its row for a moment
    set(ui::Prop::Alpha, 0);
}

void XDisplaySortingText::updateText(const std::string& text) {
    caption_->text(text);
    constexpr double padding = 5, height = 26;
    const double width = box().maxWidth.value_or(caption_->size().w + 2 * padding);
    squeeze(*caption_, width - 2 * padding, {.height = height - 2});
    // This is the middle of the plate, whose right edge is at 5. Without a maxWidth, a caption 60
    // wide gives a width of 70, a centre at -30 and a right end at 0, the origin.
    caption_->set(ui::Prop::X, padding - width / 2);
    plate_->set(ui::Prop::Width, width);
    plate_->set(ui::Prop::Height, height);
    changed();

    // Otherwise the fade of an earlier call would go on and dim the new text too soon.
    scope_.cancel(fade_);
    set(ui::Prop::Alpha, 1);
    fade_ = ui::to(scope_, *this, {.alpha = 0, .ms = 1000, .delay = 500});
}

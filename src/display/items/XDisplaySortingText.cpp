#include "display/items/XDisplaySortingText.h"

#include "app/look/fonts.h"
#include "platform/transitions.h"

XDisplaySortingText::XDisplaySortingText(Options options) : XDisplayItem(std::move(options.box)) {
    plate_ = add(ui::box(
        {.at = {5, 1, ui::Right}, .corner = 5, .fill = "LIGHT_YELLOW", .line = "BLACK", .lineWidth = 1}));
    caption_ = add(ui::text({.at = {0, 0, ui::Right},
                             .font = BoldFontName,
                             .fontSize = 14,
                             .color = "BURNT_ORANGE",
                             .embossed = true}));
    set(ui::Prop::Alpha, 0);
}

void XDisplaySortingText::updateText(const std::string& text) {
    caption_->text(text);
    plate_->set(ui::Prop::Width, caption_->size().w + 10);
    plate_->set(ui::Prop::Height, caption_->size().h + 4);
    changed();

    scope_.cancel(fade_);
    set(ui::Prop::Alpha, 1);
    fade_ = ui::to(scope_, *this, {.alpha = 0, .ms = 1000, .delay = 500});
}

/*
 * Lays out one row of a list, with the button on the left and the texts beside it, and shows
 * selection by recolouring the background and passing the state on to the button. The background
 * is added first, so that the rest lies on top of it.
 */
#include "analysis/types/XDisplayAnalysisItem.h"

#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"

XDisplayAnalysisItem::XDisplayAnalysisItem(const Options& options)
    : XDisplayItem(options.box), type_(**options.type) {
    background_ = add(ui::box(
        {.at = {0, 0, ui::TopLeft}, .size = {options.maxWidth, height}, .corner = 5, .fill = "GRAY_LIGHT"}));
    button_ = add<XDisplayGraphButton>({.type = &type_}, {height / 2, height / 2});
    addTexts(options.maxWidth);
}

void XDisplayAnalysisItem::addTexts(double width) {
    constexpr double left = 70, top = 2;
    const double room = width - left - 10;
    const auto name = add(ui::text({.text = type_.name(),
                                    .at = {left, top, ui::TopLeft},
                                    .font = ItalicFontName,
                                    .fontSize = 13,
                                    .color = "BLACK"}));
    // Taken before squeezing, because it serves as the height limit there and also places the
    // description.
    const double nameHeight = name->size().h;
    squeeze(*name, room, {.height = nameHeight});
    const auto description = add(ui::text({.text = type_.description(),
                                           .at = {left, top + nameHeight, ui::TopLeft},
                                           .font = ItalicFontName,
                                           .fontSize = 10,
                                           .width = room,
                                           .color = "BLACK"}));
    // A description that wraps to more lines than fit is flattened: 50 high with 40 free gives a
    // scale of .8. A short one is not stretched.
    const double lowest = height - 2 * top - nameHeight;
    description->set(ui::Prop::YScale, std::min(1., lowest / description->size().h));
}

void XDisplayAnalysisItem::select() {
    button_->setSelected(true);
    background_->fill("ORANGE_LIGHT");
}

void XDisplayAnalysisItem::unselect() {
    button_->setSelected(false);
    background_->fill("GRAY");
}

/*
 * Puts up a single embossed text in bold type, whose top edge lies on the origin.
 */
#include "display/items/XDisplaySceneTitle.h"

#include "app/look/fonts.h"
#include "platform/shapes.h"

XDisplaySceneTitle::XDisplaySceneTitle(const Options& options) : XDisplayItem(options.box) {
    const auto title = add(ui::text({.text = options.title,
                                     .at = {0, 0, ui::Top},
                                     .font = BoldFontName,
                                     .fontSize = 22,
                                     .color = "BLACK",
                                     .embossed = true}));
    // The factors stretch the text on top of its font size, so a yScaleFactor of 2 draws 22 as 44.
    title->set(ui::Prop::XScale, options.xScaleFactor);
    title->set(ui::Prop::YScale, options.yScaleFactor);
}

/*
 * Makes two kinds of text whose font and colour are fixed here, while the options give the words,
 * the place and the size.
 */
#include "XDCommon/texts/standardTexts.h"

#include "platform/screen.h"

using toolkit::SlidePanelTitleOptions;
using toolkit::SplainationOptions;

// Without a width it wraps 10 short of the screen's: at 310 on a screen of 320.
std::shared_ptr<ui::Text> newSplaination(SplainationOptions options) {
    return ui::text({.text = std::move(options.text),
                     .at = options.at,
                     .font = appValues::SPLAINATION_FONTNAME,
                     .fontSize = options.fontSize,
                     .width = options.width.value_or(ui::screen().width - 10),
                     .align = options.align,
                     .color = "SPLAINATION_COLOR"});
}

// The options have no width, so a caller whose title may be too long has to fit it afterwards.
std::shared_ptr<ui::Text> newSlidePanelTitle(SlidePanelTitleOptions options) {
    return ui::text({.text = std::move(options.text),
                     .at = {options.x, options.y, ui::TopLeft},
                     .font = BoldFontName,
                     .fontSize = options.fontSize,
                     .color = "VERY_DARK_ORANGE",
                     .embossed = true});
}

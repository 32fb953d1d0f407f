#include "XDCommon/layouts/XDWidgetTitleBox.h"

#include "XDCommon/texts/XDText.h"

XDWidgetTitleBox::XDWidgetTitleBox(const Options& options)
    : XDLayoutVertical({.box = options.box,
                        .maxWidth = options.maxWidth,
                        .frameStyle = options.frameStyle,
                        .yItemGap = options.yItemGap,
                        .alignmentHorizontally = options.alignmentHorizontally}) {
    if (options.titleString.empty()) return;
    appendItem<XDText>({.text = options.titleString,
                        .x = options.titleOffsetX,
                        .font = BoldFontName,
                        .fontSize = options.fontSize,
                        .color = options.fontColor,
                        .scalingToWidthX = options.maxWidth - 10,
                        .leeway = {.isName = true}});
}

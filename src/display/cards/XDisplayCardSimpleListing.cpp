/*
 * Places the buttons from the right edge inwards, then gives both texts the width that remains.
 */
#include "display/cards/XDisplayCardSimpleListing.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/oneLine.h"

XDisplayCardSimpleListing::XDisplayCardSimpleListing(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}) {
    // The left edge of what is taken so far. At a width of 300, DELETE goes to 264 and EDIT to
    // 232; alone, either one stands at 264. With both, name and description end at 228 at the
    // latest, 4 before the buttons.
    double right = cardWidth - 4;
    for (const auto& [button, action] :
         {std::pair{"DELETE", options.onDeleteCallback}, {"EDIT", options.onEditCallback}})
        if (action) appendItem(XDButton::getButton(button, action), {.x = right -= 32, .y = 3});

    add(ui::image({.file = {"icons/smallCircle.png"}, .at = {5, 15, ui::Left}, .size = ui::Size{14, 14}}));
    appendItem<XDText>({.text = oneLine(options.name),
                        .x = 20,
                        .y = 5,
                        .fontSize = 14,
                        .scalingToWidthX = right - 24,
                        .leeway = {.isName = true}});
    appendItem<XDText>({.text = oneLine(options.description),
                        .x = 30,
                        .y = 22,
                        .font = ItalicFontName,
                        .scalingToWidthX = right - 34,
                        .leeway = {.isName = true}});
}

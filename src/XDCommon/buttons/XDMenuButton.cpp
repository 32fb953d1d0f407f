/*
 * Works out the measures of a text button from its size option, before the shared base class
 * builds it.
 */
#include "XDCommon/buttons/XDMenuButton.h"

// Static, because it runs to supply an argument of the base constructor, when no button exists
// yet.
MenuButton::Plan XDMenuButton::planOf(const Options& options) {
    constexpr struct {
        ui::Size size;
        double titleLimit;
    } sizes[] = {{{85, 40}, 75},   {{130, 40}, 120}, {{260, 40}, 250},  {{65, 60}, 55},
                 {{131, 60}, 121}, {{198, 60}, 185}, {{261.5, 60}, 250}};
    // The rows follow the order of `Size`: `isStandard` is 2 and picks 260 by 40 with a title
    // limit of 250. `maxTextWidth` replaces that limit.
    const auto [size, titleLimit] = sizes[options.size];
    return {.size = size,
            .origin = ui::TopLeft,
            .iconX = (size.w - iconEdge(options)) / 2,
            .title = {0, 0},
            .titleLimit = options.maxTextWidth.value_or(titleLimit),
            .titleAlpha = options.icon.empty() ? 1 : .8,
            .subtextBottom = size.h / 2 - 4};
}

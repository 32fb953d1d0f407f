/*
 * Derives the layout of a dialog button from a table of sizes, leaving the drawing to
 * `MenuButton`.
 */
#include "display/buttons/XDisplayMenuButton.h"

namespace {

struct Measures {
    ui::Size size;
    double iconX, titleY;
};
// In the order of `MenuButton::Size`.
// clang-format off
constexpr Measures measures[] = {
    {{85,  40}, 30,  0},
    {{130, 40}, 40,  0},
    {{260, 40}, 100, -2},
    {{65,  60}, 0,   0},
    {{131, 60}, 40,  0},
    {{195, 60}, 68,  0},
    {{260, 60}, 100, 0},
};
// clang-format on

}  // namespace

MenuButton::Plan XDisplayMenuButton::planOf(const Options& options) {
    // The size's number is the index, so both orders must agree.
    const auto [size, iconX, titleY] = measures[options.size];
    const bool hasIcon = !options.icon.empty();
    // Without an icon a button 130 wide leaves its title 120. An icon moves the title 15 left and
    // takes its edge plus 5 from that limit.
    return {.size = size,
            .origin = ui::Centre,
            .iconX = iconX,
            .title = {hasIcon ? -15. : 0, titleY},
            .titleLimit = options.maxTextWidth.value_or(size.w - 10) - (hasIcon ? iconEdge(options) + 5 : 0),
            .titleAlpha = 1,
            .subtextBottom = size.h / 2 - 3,
            .burstMs = 1000};
}

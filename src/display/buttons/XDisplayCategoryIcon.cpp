/*
 * Translates a category into the options of a plain tap icon, by looking up its pictures and text
 * key in a table.
 */
#include "display/buttons/XDisplayCategoryIcon.h"

#include "base/tr.h"

namespace {

struct Category {
    const char *icon, *watermark, *key;
};
// In the order of `XEnumCategoryType`.
// clang-format off
constexpr Category categories[] = {
    {"qelIcons/archeryTarget.png", "watermarks/iconTarget.png", "iconsTargetEvent"},
    {"qelIcons/archeryField.png",  "watermarks/iconField.png",  "iconsFieldEvent"},
    {"qelIcons/archery3D.png",     "watermarks/icon3D.png",     "icons3DEvent"},
    {"qelIcons/scoreTeam.png",     "watermarks/iconTeam.png",   "iconsTeamTargetEvent"},
};
// clang-format on

}  // namespace

// Static because the constructor needs the result before its base class exists.
XDTapIcon::Options XDisplayCategoryIcon::iconOf(const Options& options) {
    // The enum's number is the index, so a new category needs its row at the same position.
    const Category& category = categories[int(*options.categoryType)];
    return {.box = options.box,
            .iconPath = options.isWatermark ? category.watermark : category.icon,
            .size = options.size,
            .alignY = options.alignY,
            .tapString = tr(category.key),
            .surpressTap = options.surpressTap};
}

/*
 * Shows one button per shooting category and passes the pressed one to the callback received on
 * opening. The buttons come from a table, so another category needs only another entry there.
 */
#include "events/OverlayCategorySelect.h"

#include "app/look/appColors.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"

namespace {

struct CategoryButton {
    XEnumCategoryType category;
    ui::Color color;
    const char* icon;
};
constexpr CategoryButton categoryButtons[] = {
    {XEnumCategoryType::TARGET, "BUTTON_BGCOLOR_DGREEN", "qelIcons/archeryTarget"},
    {XEnumCategoryType::FIELD, "BUTTON_BGCOLOR_AQUA", "qelIcons/archeryField"},
    {XEnumCategoryType::THREE_D, "BUTTON_BGCOLOR_AQUA", "qelIcons/archery3D"},
};

}  // namespace

OverlayCategorySelect::OverlayCategorySelect() {
    panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                      .title = tr("overlayCategorySelect_title"),
                                      .backCallback = [this] { goBack(); }});
    // Shifts the column with the screen height: at 480 it starts at 90 + 100 / 2 = 140, and the
    // buttons follow at 140, 205 and 270.
    double y = 90 + (height - 380) / 2;
    for (const CategoryButton& button : categoryButtons) {
        // The action may hold a reference to its table entry, since the table lives as long as the
        // program.
        panel->appendItem<XDisplayMenuButton>({.buttonTitle = getDisplayString(button.category),
                                               .releaseAction = [this, &button] { choose(button.category); },
                                               .size = MenuButton::isFat,
                                               .backgroundColor = button.color,
                                               .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                               .icon = button.icon},
                                              {.x = width / 2, .y = y});
        y += 65;
    }
}

void OverlayCategorySelect::choose(XEnumCategoryType category) {
    // Presses are ignored until the overlay has entered.
    if (!hasEntered()) return;
    // Copied before hiding, so the call below does not depend on what becomes of this overlay's
    // own copy.
    const auto chosen = chosen_;
    nav().hideOverlay();
    chosen(category);
}

/*
 * Builds a page of title, explanation and one large button whose release runs the caller's
 * callback, and starts a short animation on that button.
 */
#include "equipment/setup/XDisplaySetupFinalize.h"

#include "app/look/appColors.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "platform/transitions.h"

XDisplaySetupFinalize::XDisplaySetupFinalize(const Options& options) : SetupForm(options.maxWidth) {
    addTitle(tr("xdSetupFinalize_Title"));
    addExplanation(options.splainationText);
    const auto button = appendItem<XDisplayMenuButton>({.buttonTitle = tr("xdSetupFinalize_ButtonFinalize"),
                                                        .releaseAction = *options.finalizeCallback,
                                                        .size = MenuButton::isFat,
                                                        .backgroundColor = "BUTTON_BGCOLOR_DGREEN",
                                                        .backgroundAlpha = appColors::BUTTON_BGALPHA},
                                                       {.x = width_ / 2, .y = filled_ + 45});
    // A fixed name, unlike the title, which changes with the language.
    button->name = "FINISH";
    animateButton(*button);
}

// Both scales get the same 1.1, so the button keeps its proportions during the 500 ms. The
// animation is started under the form's scope_.
void XDisplaySetupFinalize::animateButton(ui::Node& button) {
    ui::from(scope_, button, {.xScale = 1.1, .yScale = 1.1, .ms = 500, .ease = ui::Ease::OutQuad});
}

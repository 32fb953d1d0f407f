/*
 * Puts a stepper and optional buttons under the heading of a launch point. A press goes from the
 * stepper to the owner's `onStep`, and the heading is then fetched anew from the owner, so it
 * shows what the owner really stored.
 */
#include "XDCommon/rows/XDLaunchPointStepperAndButton.h"

#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "platform/widgets.h"

XDLaunchPointStepperAndButton::XDLaunchPointStepperAndButton(const Options& options)
    : XDLaunchPoint({.box = options.box,
                     .maxWidth = *options.maxWidth,
                     .description = options.fetchStepperText(),
                     .descriptionFontSize = options.descriptionFontSize}) {
    // The options are captured by copy, because presses come long after the constructor's argument
    // is gone.
    const auto pressed = [this, options](int step) {
        // The owner gets a change and not a total: a step of -1 with a `stepSize` of 5 calls
        // `onStep(-5)`. A step of 0 only refreshes the heading.
        if (step != 0) options.onStep(step * options.stepSize);
        if (onStage()) setDescriptionText(options.fetchStepperText());  // the step may have ended the row
    };
    const auto row = appendItem<XDLayoutHorizontal>(
        {.xItemGap = 5, .alignmentVertically = XDLayoutHorizontal::automatic}, {.x = 15});
    const auto stepper = row->appendItem(ui::stepper({.at = {0, 0, ui::TopLeft},
                                                      .value = double(options.initialValue),
                                                      .min = double(options.minValue),
                                                      .max = double(options.maxValue),
                                                      .repeatMs = 175,
                                                      .onPress = pressed}));
    for (const Button& button : options.buttonList)
        row->appendItem(
            XDButton::getButton(*button.buttonName, *button.buttonAction, {.size = stepper->size().h}));
}

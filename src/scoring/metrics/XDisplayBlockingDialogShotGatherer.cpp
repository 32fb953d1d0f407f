/*
 * Offers five picture buttons, from five stars at the top down to one. A press stores its number
 * in rating_ and confirms the dialog, whose callback passes that number on.
 */
#include "scoring/metrics/XDisplayBlockingDialogShotGatherer.h"

#include "app/look/appColors.h"
#include "display/buttons/XDisplayMenuButton.h"

// The OK callback must read rating_ through this when it is called, because the base class is
// initialised before the member is.
XDisplayBlockingDialogShotGatherer::XDisplayBlockingDialogShotGatherer(const Options& options)
    : XDisplayBlockingDialog({.title = options.title,
                              .boxHeight = 330,
                              .showOkButton = false,
                              .callOnOk = [this, ok = options.callOnOk] { return ok(rating_); }}) {
    constexpr const char* pictures[] = {"starsFiveOfFive", "starsFourOfFive", "starsThreeOfFive",
                                        "starsTwoOfFive", "starsOneOfFive"};
    const auto content = std::make_shared<XD>();
    double y = 50;
    for (int stars = 5; const char* picture : pictures) {
        const auto choose = [this, stars] {
            // A second press while the dialog is closing must neither change the rating nor
            // confirm again.
            if (isExiting()) return;
            rating_ = stars;
            doOK();
        };
        const auto button =
            content->appendItem<XDisplayMenuButton>({.releaseAction = choose,
                                                     .backgroundColor = "BUTTON_BGCOLOR_MGRAY",
                                                     .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                                     .textImage = picture},
                                                    {.x = 130, .y = y});
        // The count goes down only here, after choose has copied it, so the first button is STARS5
        // and also rates five.
        button->name = "STARS" + std::to_string(stars--);
        y += 50;
    }
    assertContentGroup(content);
}

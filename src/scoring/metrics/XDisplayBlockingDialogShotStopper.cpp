/*
 * Shows one large STOP button that confirms the dialog when it is released. It measures nothing
 * itself: the caller takes the time in callOnOk.
 */
#include "scoring/metrics/XDisplayBlockingDialogShotStopper.h"

#include "app/look/fonts.h"
#include "data/signals.h"
#include "platform/press.h"

XDisplayBlockingDialogShotStopper::XDisplayBlockingDialogShotStopper(const Options& options)
    : XDisplayBlockingDialog({.title = options.title,
                              .boxHeight = 210,
                              .showOkButton = false,
                              .showCancelButton = true,
                              .callOnOk = options.callOnOk,
                              .callOnCancel = options.callOnCancel}) {
    constexpr ui::Size size{204, 84};
    constexpr double top = 25;
    const auto button = ui::group();
    const ui::Place middle{size.w / 2, top + size.h / 2};
    button->name = "STOP";
    button->add(ui::box({.at = middle, .size = size, .corner = 4, .fill = "BLACK"}));
    // Leaves two units of the black box visible all round as a frame.
    button->add(ui::box({.at = middle, .size = {size.w - 4, size.h - 4}, .corner = 4, .fill = "RED"}));
    button->add(
        ui::text({.text = "STOP", .at = middle, .font = BoldFontName, .fontSize = 70, .color = "BLACK"}));
    // Bound to the whole group, so the boxes and the text act as one button.
    ui::onRelease(*button, [this] { doOK(); });
    assertContentGroup(button);

    // Closing the database counts as a cancel, so the shot under way yields no time.
    databaseClosing.connect(scope_, [this] { doCancel(); });
}

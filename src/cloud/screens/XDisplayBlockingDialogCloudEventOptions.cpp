/*
 * Fills a blocking dialog with one explanation that fits the present holder of an event's lock.
 * The base class handles title, buttons and callbacks; only the text depends on the lock.
 */
#include "cloud/screens/XDisplayBlockingDialogCloudEventOptions.h"

#include "app/look/fonts.h"
#include "base/tr.h"
#include "data/sync/utilsCloudState.h"

namespace {

const char* explanationOf(const std::optional<std::string>& holder) {
    // The three cases: nobody holds the lock, so it can be taken; this device holds it, so it can
    // be freed; another device holds it, so it would have to be broken.
    if (!holder) return "xdBDCloudEventOptions_takeLock";
    return utilsCloudState::isThisDevice(holder) ? "xdBDCloudEventOptions_freeLock"
                                                 : "xdBDCloudEventOptions_breakLock";
}

}  // namespace

XDisplayBlockingDialogCloudEventOptions::XDisplayBlockingDialogCloudEventOptions(const Options& options)
    : XDisplayBlockingDialog({.title = options.title,
                              .boxHeight = 230,
                              .showCancelButton = true,
                              .showCloseButton = options.showCloseButton,
                              .callOnOk = options.callOnOk,
                              .callOnCancel = options.callOnCancel}) {
    const auto content = std::make_shared<XD>();
    // The text wraps at 20 less than the width that the dialog offers.
    content->add(ui::text({.text = trComputed(explanationOf(options.lockedToDeviceUUID)),
                           .at = {0, 15, ui::TopLeft},
                           .font = ItalicFontName,
                           .fontSize = 13,
                           .width = availableContentWidth() - 20,
                           .color = "BLACK"}));
    assertContentGroup(content);
}

/*
 * Asks whether the event list is to be limited, and hands the state of the checkbox to the
 * caller's handler on OK.
 */
#include "events/XDisplayBlockingDialogEventBrowser.h"

#include "base/tr.h"
#include "display/rows/XDisplayCheckboxOption.h"

// The handler is copied because options ends with the constructor. The lambda is made before
// limited_ is set, but reads it only on OK, when the body below has run.
XDisplayBlockingDialogEventBrowser::XDisplayBlockingDialogEventBrowser(const Options& options)
    : XDisplayBlockingDialog({.title = tr("eventBrowserOptions"),
                              .boxHeight = 160,
                              .callOnOk = [this, ok = options.callOnOk] { return ok(limited_->isOn()); }}) {
    const auto content = std::make_shared<XD>();
    limited_ = content->appendItem<XDisplayCheckboxOption>({.maxWidth = innerWidth(),
                                                            .title = tr("mostRecent50Events"),
                                                            .isChecked = options.useLimitInitialState},
                                                           {.y = 15});
    assertContentGroup(content);
}

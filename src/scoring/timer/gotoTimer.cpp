/*
 * Opens a popup with the settings and the start button of a clock that stands on its own.
 * Repeating and counting are not offered, so `XDWidgetTimer` switches them off in `timerUtility`.
 */
#include "scoring/timer/gotoTimer.h"

#include "app/Navigation.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/popups/XDBlockingPopup.h"
#include "scoring/timer/XDWidgetTimer.h"

void gotoTimer(Scope& owner) {
    // The popup calls this with the width it has to give; the height is not needed.
    const auto settings = [](double width, double) {
        return std::make_shared<XDWidgetTimer>(XDWidgetTimer::Options{.maxWidth = width,
                                                                      .timerOptions = scoring::timerUtility,
                                                                      .showModes = true,
                                                                      .showStartTimer = true});
    };
    nav().popup<XDBlockingPopup>(
        owner,
        {.padding = 8, .title = tr("timer"), .userUUID = db().currentUserUUID, .contentBuilder = settings});
}

/*
 * Wraps the station editor in a blocking pop-up and ties the pop-up's submit action to the
 * editor's own check.
 */
#include "scoring/stations/editStation.h"

#include "app/Navigation.h"
#include "base/tr.h"
#include "display/popups/XDBlockingPopup.h"
#include "scoring/stations/XDWidgetEdit3DEnd.h"

void editStation(Scope& owner, const Uuid& archer, const Uuid& setEnd, std::function<void()> stored) {
    // Holds its own copy of the id, so it doesn't depend on the caller's reference.
    const auto editor = [setEnd](double width, double height) {
        return std::make_shared<XDWidgetEdit3DEnd>(XDWidgetEdit3DEnd::Options{width, height, setEnd});
    };
    const auto submit = [stored](XDBlockingPopup& window) {
        // A refused choice leaves the pop-up open for another try.
        if (!window.content<XDWidgetEdit3DEnd>().canSubmit()) return;
        window.exit();
        stored();
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr("edit3dEnd"),
                                         .userUUID = archer,
                                         .contentBuilder = editor,
                                         .submitCallback = submit});
}

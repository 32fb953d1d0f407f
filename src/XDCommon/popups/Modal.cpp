#include "XDCommon/popups/Modal.h"

#include "app/look/covers.h"
#include "platform/widgets.h"

Modal::Modal(Box box, ui::Paint scrim) : XD(std::move(box)) {
    ui::clearFocus();
    const ui::NodeRef cover = add(screenCover(scrim));
    cover->onTouch([this](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended) backgroundTouchEnded();
        return true;
    });
    cover->onTap([this](const ui::Tap&) {
        backgroundTapped();
        return true;
    });
}

#pragma once

#include "XDCommon/XD.h"
#include "app/Navigation.h"
#include "app/look/covers.h"
#include "app/look/frames.h"
#include "base/Notices.h"
#include "display/panels/XDSceneHeader.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "platform/screen.h"

// An overlay in the frame of a pop-up. It hides the quick tabs. When it is hidden, all that it started in
// `scope_` ends, so it gives one answer at most.
template <class R>
class FramedOverlay : public Overlay<R> {
public:
    FramedOverlay() {
        const PopupFrame frame = createPopupFrame(inset);
        this->view->add(frame.frame);
        this->view->add(panel)->moveTo(ui::screen().left + inset, ui::screen().top + inset);
        this->view->add(frame.topFrame);
    }

    void didShow() override { this->scope_.keep(gQuickTabs().hide()); }
    bool handleBackKeyReleased() override {
        goBack();
        return true;
    }

protected:
    static constexpr double inset = 8, contentTop = XDSceneHeader::contentTop;

    virtual void wentBack() = 0;
    void goBack() {
        if (!this->hasEntered()) return;
        notices().playSound("backButton");
        nav().hideOverlay();
        wentBack();
    }

    const Ptr<XD> panel = std::make_shared<XD>();  // inside the frame
    const double width = screenSize().w - 2 * inset, height = screenSize().h - 2 * inset;
};

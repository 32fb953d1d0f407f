#pragma once

#include "XDCommon/XD.h"

// What pop-ups and dialogs have in common: they dim the screen, and no touch or key reaches what lies
// beneath. `nav().popup<Window>(scope_, options)` makes one and shows it over all scenes, until it closes or
// its owner ends.
class Modal : public XD {
public:
    virtual void doGoBack() = 0;  // the back key, if nothing inside has a use for it

protected:
    Modal(Box, ui::Paint scrim);

    void slideUp(double units);  // makes room for a keyboard on the screen; 0 leads back

    // On the dimmed screen, or on a part of the window that does not listen.
    virtual void backgroundTouchEnded() {}
    virtual void backgroundTapped() {}

private:
    ui::NodeRef scrim_;
};

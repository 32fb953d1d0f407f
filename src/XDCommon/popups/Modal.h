#pragma once

#include "XDCommon/XD.h"

// What pop-ups and dialogs have in common: it dims the screen, and no touch or key reaches what lies beneath.
// `nav().popup<Window>(scope_, options)` makes one, shows it over all scenes and keeps it until it closes, or
// its owner ends.
class Modal : public XD {
public:
    virtual void doGoBack() = 0;  // the back key, when nothing inside has a use for it

protected:
    Modal(Box, ui::Paint scrim);

    void slideUp(double units);  // from its own place, out of the way of the keyboard; the scrim stays

    // On the scrim, and on whatever lies over it without listening.
    virtual void backgroundTouchEnded() {}
    virtual void backgroundTapped() {}

private:
    ui::NodeRef scrim_;
};

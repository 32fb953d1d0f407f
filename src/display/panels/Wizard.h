#pragma once

#include <map>

#include "XDCommon/XD.h"
#include "base/time/SecondTap.h"
#include "display/XDisplayItem.h"

// Pages that are turned by an arrow in each upper corner. A page is made when it is first shown, and keeps
// what was entered on it. Pages count from 0; a kind of wizard ends its constructor with `showPage(0)`.
class Wizard : public XD {
public:
    void onNextButtonRelease() { turnTo(shown_ + 1); }
    void onLastButtonRelease() { turnTo(shown_ - 1); }

    bool handleBackKeyReleased() override;  // is for the page on show, and never turns one

protected:
    struct Look {
        double width;
        double arrowSize = 40, arrowInset = 0;  // from the sides
        double pageTop = 0;                     // where a page reaches up between the arrows, they lie on it
        double fadeMs = 300;
    };
    explicit Wizard(const Look&);

    virtual int pageCount() const = 0;  // is asked at every turn: it may change
    virtual Ptr<XD> makePage(int page) = 0;
    // Before each turn that leads somewhere: checks the page that is left, prepares the next. False: it
    // stays.
    virtual bool willTurn(int /*from*/, int /*to*/) { return true; }

    void showPage(int page);
    void dropPagesFrom(int page);  // they are made anew when they are shown again

private:
    void turnTo(int page);
    void fadeOut(XDisplayItem& page);

    Look look_;
    Ptr<XD> stack_;
    ui::NodeRef last_, next_, shield_;
    std::map<int, Ptr<XDisplayItem>> pages_;
    int shown_ = 0;
    SecondTap secondTap_;  // on the arrow that has turned the page
};

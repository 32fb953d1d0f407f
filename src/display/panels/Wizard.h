#pragma once

#include <map>

#include "XDCommon/XD.h"
#include "base/time/SecondTap.h"
#include "display/XDisplayItem.h"

// Pages that are turned by an arrow in each upper corner. A page is made when it is first shown, and keeps
// what was entered on it. Pages count from 0. The constructor of a derived class must end with `showPage(0)`.
class Wizard : public XD {
public:
    void onNextButtonRelease() { turnTo(shown_ + 1); }
    void onLastButtonRelease() { turnTo(shown_ - 1); }

    bool handleBackKeyReleased() override;  // the shown page gets the key; it never turns the page

protected:
    struct Look {
        double width;
        double arrowSize = 40, arrowInset = 0;  // the inset: from the sides
        double pageTop = 0;                     // below `arrowSize`, the arrows lie on the page
        double fadeMs = 300;
    };
    explicit Wizard(const Look&);

    virtual int pageCount() const = 0;  // may change from turn to turn
    virtual Ptr<XD> makePage(int page) = 0;
    // Called before a page is turned, to check it and to prepare the next one. False: the page is not turned.
    virtual bool willTurn(int /*from*/, int /*to*/) { return true; }

    void showPage(int page);
    void dropPagesFrom(int page);  // from there on, pages are made anew when they are shown

private:
    void turnTo(int page);
    void fadeOut(XDisplayItem& page);

    Look look_;
    Ptr<XD> stack_;
    ui::NodeRef last_, next_, shield_;
    std::map<int, Ptr<XDisplayItem>> pages_;
    int shown_ = 0;
    SecondTap secondTap_;  // on an arrow
};

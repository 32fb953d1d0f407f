#pragma once

#include "platform/Trail.h"
#include "platform/inside/widgets/Fling.h"
#include "platform/press.h"
#include "platform/widgets.h"

namespace ui {

// The window of a scroll view, with the content that moves behind it.
class ScrollWindow final : public Group, public Scroller {
public:
    ScrollWindow(ScrollOptions, Point corner);

    Group& content() const { return *content_; }
    double offset() const;
    double height() const { return options_.size.h; }
    void scrollTo(double offset, double ms);
    bool scrollBy(double units) override;

    std::function<void()> shifted;  // another part of the content is in view

protected:
    Rect frame() const override;

private:
    struct Content final : Group {
        double bottom() const;
    };

    double farthest() const;  // how far the content can be scrolled
    void shift(double offset);
    void shiftByHand(double offset);
    void place() const;
    void showBar();

    bool touched(const Touch&);
    bool follow(const Touch&) override;  // if it has more to show that way
    void hold(const Touch&, double slack);
    void letGo(const Touch&);
    bool dragBar(const Touch&);
    double ownY(double x, double y) const { return fromStage({x, y}).y; }

    ScrollOptions options_;
    std::shared_ptr<Content> content_;
    NodeRef bar_, handle_, shield_;
    mutable double offset_ = 0, placedFor_ = -1;

    bool isHeld_ = false;
    double barGrip_ = 0;  // where on the bar the finger holds it
    double grip_ = 0;     // offset and finger together, constant while it holds the content
    Trail trail_;
    Timer run_ = Timer::None, fade_ = Timer::None;
};

}  // namespace ui

#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/media/MediaSwipe.h"
#include "platform/ReleaseAction.h"

class XLogicMedia;

// One picture or video above a row of buttons. A tap on it asks for the full screen, a quick swipe for its
// neighbour.
class XDPlayer : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::function<void()>> fullScreenCallback;
        Required<std::function<bool(MediaSwipe)>> swipeCallback;  // false: there is no neighbour
        Required<ReleaseAction> tagMediaCallback;
        ReleaseAction shareCallback{};  // none: no such button
        Required<ReleaseAction> deleteCallback;
    };

    virtual void setMedia(const Ptr<XLogicMedia>&) = 0;

protected:
    explicit XDPlayer(Options);
    void build(const std::vector<ui::NodeRef>& ownButtons = {});  // those stand first in the row

    ui::Size mediaRoom() const;
    ui::Group& newMediaGroup();  // replaces the last one; its origin is the middle of the room
    void removeMediaGroup();
    void showPicture(const XLogicMedia&);
    void showHint();

private:
    struct Grip {
        double startMs, lastX, travelled = 0;
    };
    bool touch(const ui::Touch&);
    void follow(const ui::Touch&);
    void release(const ui::Touch&);
    void letGo();
    void snapBack();

    Options options_;
    double mediaHeight_ = 0;
    Ptr<ui::Group> currentImg_, hint_;
    std::optional<Grip> grip_;
    Timer fullScreen_{}, snapBack_{};
};

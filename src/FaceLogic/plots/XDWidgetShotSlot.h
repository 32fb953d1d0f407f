#pragma once

#include "XDCommon/XD.h"

// The mark of an end or an arrow under a plot, around its origin. Dim while nothing of it is on the face; an
// outer ring stands for its shots, an inner one for their groups.
class XDWidgetShotSlot final : public XD {
public:
    enum class State { NONE, SHOW_SHOT, SHOW_SHOT_AND_CLUSTER, SHOW_CLUSTER };
    struct Options {
        Required<ui::Color> color;
        Required<int> slotNumber;
        double size = 34;
        std::function<void()> onTap{};
    };
    explicit XDWidgetShotSlot(Options);

    State state() const { return state_; }
    void setState(State);

private:
    State state_ = State::NONE;
    ui::NodeRef shotCircle_, clusterCircle_;
};

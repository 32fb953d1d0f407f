#pragma once

#include "XDCommon/XD.h"

// The button of an end or an arrow below a plot, around its origin. An outer ring means that the face shows
// its shots, an inner ring that it shows their groups.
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

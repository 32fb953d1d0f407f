#pragma once

#include <functional>

#include "platform/ReleaseAction.h"

namespace ui {

struct Press {
    // Where the finger may lift.
    enum Reach {
        NearStart,  // less than 25 units from where it came down; a miss goes on to what lies below
        OnIt,       // also anywhere on the object
        Sideways,   // also any way to the left or right: a handle that asks to be pulled
    };
    enum State { Held, Counted, Dropped };

    enum Keys {
        Button,   // Return and Space press it
        Choice,   // Space does; Return is left to the OK of its window
        Nothing,  // it is another place that presses what the keyboard reaches already
    };

    Reach reach = NearStart;
    std::function<void(State)> show{};  // `Held`, then one of the others, before the action
    Keys keys = Button;
};

// Makes any object pressable. A touch that begins on it is its own, and so is the tap. The action runs when
// the finger lifts within reach: never for a cancelled touch, nor for a swipe, which scrolls what is around
// it.
//
//     ui::onRelease(*caption, [this] { addRound(); });
void onRelease(Node&, ReleaseAction, Press = {});

// Return and Space do what a tap does, for something that listens to those itself.
void onPressKey(Node&, std::function<void()>);

// A group that scrolls, and takes over a swipe that began on a control inside it.
class Scroller {
public:
    static constexpr double firstDrag = 8;  // units that a finger may tremble before it scrolls

    static bool isAround(const Node& control);
    static bool offer(const Node& control, const Touch& moved);  // to the nearest first; true: it was taken

    virtual bool scrollBy(double units) = 0;  // false: all that it holds is in view

protected:
    ~Scroller() = default;
    virtual bool follow(const Touch& moved) = 0;
    static void takeOver(Node& holder);  // as `takeFocus`, and the control hears `Cancelled`
};

}  // namespace ui

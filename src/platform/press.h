#pragma once

#include <functional>

#include "platform/ReleaseAction.h"

namespace ui {

struct Press {
    // Where the finger must lift to press the object.
    enum Reach {
        NearStart,  // less than 25 units from where it came down; objects below get a miss
        OnIt,       // also anywhere on the object
        Sideways,   // also far to the left or right, as for a handle that is pulled
    };
    enum State { Held, Counted, Dropped };

    enum Keys {
        Button,   // Return and Space press it
        Choice,   // only Space, as Return presses the OK of its window
        Nothing,  // none, as the keyboard reaches the same action elsewhere
    };

    Reach reach = NearStart;
    std::function<void(State)> show{};  // `Held`, then one of the others, before the action
    Keys keys = Button;
};

// Makes any object pressable. What lies below it gets neither the touch nor the tap. The action runs when the
// finger lifts within reach, but not after a cancelled touch, nor after a swipe that scrolls a group around
// it.
//
//     ui::onRelease(*caption, [this] { addRound(); });
void onRelease(Node&, ReleaseAction, Press = {});

// The longest time between two clicks that count as a double click on this desktop.
double doubleClickMs();

// Lets Return and Space do what a tap does, for an object that has tap listeners of its own.
void onPressKey(Node&, std::function<void()>);

// A group that scrolls, and takes over a swipe that began on a control inside it.
class Scroller {
public:
    static constexpr double firstDrag = 8;  // units that a finger may tremble before it scrolls

    static bool isAround(const Node& control);
    static bool offer(const Node& control, const Touch& moved);  // to the nearest first; true: taken over

    virtual bool scrollBy(double units) = 0;  // false: all its content is in view

protected:
    ~Scroller() = default;
    virtual bool follow(const Touch& moved) = 0;
    static void takeOver(Node& holder);  // as `takeFocus`, and the control hears `Cancelled`
};

}  // namespace ui

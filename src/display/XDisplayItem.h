#pragma once

#include <functional>

#include "XDCommon/Component.h"

// The base of the display family: a component that can fade in and out without moving its neighbours.
class XDisplayItem : public Component {
public:
    using Component::Component;

    void hideDisplayItem(double ms, double delay = 0, std::function<void()> done = {});
    void showDisplayItem(double ms, double delay = 0, std::function<void()> done = {});

private:
    Timer fade_{};
};

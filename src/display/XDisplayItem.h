#pragma once

#include <functional>

#include "XDCommon/Component.h"

// A component that can fade in and out while its neighbours stay where they are.
class XDisplayItem : public Component {
public:
    using Component::Component;

    void hideDisplayItem(double ms, double delay = 0, std::function<void()> done = {});
    void showDisplayItem(double ms, double delay = 0, std::function<void()> done = {});

private:
    Timer fade_{};
};

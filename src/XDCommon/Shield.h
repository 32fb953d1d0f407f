#pragma once

#include "platform/Group.h"

// Lies over a card that cannot be used just now: a white veil that refuses every touch, with a spinner while
// the card is busy. `card.add(std::make_shared<Shield>(size))` raises it, its `remove()` lowers it.
class Shield final : public ui::Group {
public:
    explicit Shield(ui::Size, double corner = 0);

    void startSpinner();

private:
    ui::NodeRef veil_, spinner_;
};

#pragma once

#include "platform/Group.h"

// A white veil over a card that cannot be used just now. It refuses every touch, and has a spinner while the
// card is busy. `card.add(std::make_shared<Shield>(size))` raises it, its `remove()` lowers it.
class Shield final : public ui::Group {
public:
    // For a card that is shielded again and again.
    class Holder {
    public:
        Shield& raise(ui::Group& card, ui::Size, double corner = 0);
        void lower();

    private:
        std::shared_ptr<Shield> shield_;
    };

    explicit Shield(ui::Size, double corner = 0);

    void startSpinner();

private:
    ui::NodeRef veil_, spinner_;
};

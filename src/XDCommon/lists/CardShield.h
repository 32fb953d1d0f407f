#pragma once

#include "platform/Group.h"

// A white veil over a card that cannot be used just now: it refuses every touch with a sound. The card of a
// record that is being worked on shows a spinner on it.
class CardShield final : public ui::Group {
public:
    explicit CardShield(ui::Size, double corner = 0);

    void showSpinner(bool);

private:
    ui::Point middle_;
    ui::NodeRef spinner_;
};

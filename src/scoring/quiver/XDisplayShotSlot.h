#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// The ring in which an arrow rests, around the origin: green while it waits, yellow with its score, and green
// in yellow when its shot is to be measured first.
class XDisplayShotSlot final : public XDisplayItem {
public:
    static constexpr double side = 34;

    XDisplayShotSlot();

    enum class State { ForMetrics, ForMovement, Scored };
    void setState(State);
    void setSlotText(const std::string&);
    void setSelected(bool);  // it blinks

private:
    void blink(bool isFadingOut);

    ui::NodeRef ring_, centre_;
    Ptr<ui::Text> text_;
    Timer blink_{};
};

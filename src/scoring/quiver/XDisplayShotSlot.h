#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// A slot of the tray, centred on its origin: green while its arrow waits, yellow with the score, and yellow
// around green when its shot is to be measured first.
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

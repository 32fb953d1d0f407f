#pragma once

#include "base/basics.h"
#include "platform/widgets.h"

// An invisible strip to lie under the title beside a switch, as high as that. A tap on it presses the switch,
// and a swipe scrolls what is around it.
ui::NodeRef switchTitleArea(const Ptr<ui::Switch>&, const ui::SwitchOptions&, ui::Point topLeft,
                            double width);

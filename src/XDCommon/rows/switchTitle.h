#pragma once

#include "base/basics.h"
#include "platform/widgets.h"

// An unseen strip beside a switch, as high as it, to lie under its title. A tap on it is a press of the
// switch; a swipe is left to whatever scrolls there.
ui::NodeRef switchTitleArea(const Ptr<ui::Switch>&, const ui::SwitchOptions&, ui::Point topLeft,
                            double width);

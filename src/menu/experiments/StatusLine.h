#pragma once

#include <deque>

#include "XDCommon/XD.h"
#include "platform/shapes.h"

namespace menu {

// For developers: the memory in use, at the top of the menu.
class StatusLine final : public XD {
public:
    StatusLine();

private:
    void update();

    Ptr<ui::Text> line_;
    std::deque<std::int64_t> latest_;  // kilobytes, frame by frame
};

}  // namespace menu

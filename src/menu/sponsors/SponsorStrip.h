#pragma once

#include "XDCommon/XD.h"

namespace menu {

// The sponsors under the menu's title: the first of all at its fixed place, and up to three of the others,
// which take turns from showing to showing. Its origin is its top centre. Without sponsors it is empty.
class SponsorStrip final : public XD {
public:
    SponsorStrip();
    double bottom() const { return bottom_; }  // 0: there are none

private:
    double bottom_ = 0;
};

}  // namespace menu

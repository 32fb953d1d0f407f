#pragma once

#include "XDCommon/buttons/XDTapIcon.h"
#include "data/enums.h"

// Target, field, 3D or team archery; a tap names it.
class XDisplayCategoryIcon final : public XDTapIcon {
public:
    struct Options {
        Box box{};
        Required<XEnumCategoryType> categoryType;
        bool isWatermark = false;
        double size = 30;
        Position alignY = Position::Top;
        bool surpressTap = false;
    };
    explicit XDisplayCategoryIcon(const Options& options) : XDTapIcon(iconOf(options)) {}

    static XDTapIcon::Options iconOf(const Options&);  // for a card that draws it by itself
};

#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"

// A column in a rounded frame, under a bold title.
class XDWidgetTitleBox : public XDLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        std::string titleString{};  // empty: no title
        double fontSize = 16;
        ui::Paint fontColor = "BLACK";
        double titleOffsetX = 0;
        Frame frameStyle = styles::titleBox;
        double yItemGap = 5;
        Alignment alignmentHorizontally = center;
    };
    explicit XDWidgetTitleBox(const Options&);
};

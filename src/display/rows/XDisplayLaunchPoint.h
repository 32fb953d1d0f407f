#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"

// The launch point of the display family: a little more indented, and all of it answers a tap.
class XDisplayLaunchPoint final : public XDLaunchPoint {
public:
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};  // none: that of the screen
        std::optional<std::string> description{};
        std::optional<std::string> data1Text{}, data2Text{};  // the second wraps; "": it is set later
        std::string buttonName{};
        ReleaseAction releaseAction{};
        bool textClickable = true, showLock = false;

        double buttonSize = 40;
        ui::Color buttonColor{};
        std::string buttonImage{};
        std::optional<int> number{};
        double descriptionFontSize = 13, data2FontSize = 12;
        std::string text2FontName = ItalicFontName;
    };
    explicit XDisplayLaunchPoint(const Options&);
};

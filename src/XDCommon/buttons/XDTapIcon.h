#pragma once

#include <functional>

#include "XDCommon/XD.h"

// A small icon that explains itself in a toast, or acts, when it is tapped. With nothing to say or do it lets
// touches through.
class XDTapIcon : public XD {
public:
    struct Options {
        Box box{};
        Required<std::string> iconPath;
        double size = 18;
        Position alignY = Position::Top;  // the edge that lies at its origin; or `Bottom`
        std::string tapString{};
        std::function<std::string()> tapStringBuilderCallback{};  // asked at each tap, without a `tapString`
        std::function<void()> tapActionCallback{};
        int helpDelayMilliseconds = 2500;
        bool surpressTap = false;
    };
    explicit XDTapIcon(Options);

    void setColor(ui::Paint tint) { icon_->fill(tint); }

private:
    ui::NodeRef icon_;
};

#pragma once

#include <functional>

#include "XDCommon/XD.h"

// A small icon that explains itself in a toast, or acts, when it is tapped. If it has nothing to say or do,
// touches go to what lies under it.
class XDTapIcon : public XD {
public:
    struct Options {
        Box box{};
        Required<std::string> iconPath;
        double size = 18;
        Position alignY = Position::Top;  // or `Bottom`: its edge that lies at the origin
        std::string tapString{};
        std::function<std::string()> tapStringBuilderCallback{};  // in place of `tapString`
        std::function<void()> tapActionCallback{};
        int helpDelayMilliseconds = 2500;
        bool surpressTap = false;
    };
    explicit XDTapIcon(Options);

    void setColor(ui::Paint tint) { icon_->fill(tint); }

private:
    ui::NodeRef icon_;
};

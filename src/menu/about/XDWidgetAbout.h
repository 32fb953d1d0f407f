#pragma once

#include "XDCommon/XD.h"
#include "data/settings/Setting.h"

// The release notes, what the app is made of, and ways to write to its developers.
class XDWidgetAbout final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
    };
    explicit XDWidgetAbout(const Options&);

    static constexpr char latest[] = "latest", about[] = "about", contact[] = "contact";
    static const Setting<std::string> lastAboutTabSelected;  // one of them
};

#pragma once

#include "XDCommon/buttons/XDButton.h"

// A plus button and a caption that says what it adds. A tap on either acts.
class AddRow final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Required<std::string> buttonName, caption;
        bool hasName = false;  // somebody typed it, so it may be cut
        double fontSize = 16;
        ButtonShape shape = ButtonShape::RRECT;
        Required<ReleaseAction> add;
    };
    explicit AddRow(const Options&);

    const Ptr<XDButton> button;
};

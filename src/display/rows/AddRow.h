#pragma once

#include "XDCommon/buttons/XDButton.h"

// A plus button and a caption that says what it adds. A thumb may take either.
class AddRow final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Required<std::string> buttonName, caption;
        bool hasName = false;  // the caption does, as an archer has typed it
        ButtonShape shape = ButtonShape::RRECT;
        Required<ReleaseAction> add;
    };
    explicit AddRow(const Options&);

    const Ptr<XDButton> button;
};

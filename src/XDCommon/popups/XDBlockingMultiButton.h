#pragma once

#include "XDCommon/buttons/XDMultiButton.h"
#include "XDCommon/popups/XDBlocking.h"

// A row of buttons to choose from, under the button that was pressed. The callback of a button closes the row
// by `closePopup(*touch.target)`.
class XDBlockingMultiButton final : public XDBlocking {
public:
    struct Options {
        XDBlocking::Options blocking{};
        Required<ui::Point> under;
        XDMultiButton::Options row;
    };
    explicit XDBlockingMultiButton(const Options&);
};

ui::Point topCentreOf(const ui::Node& pressed);  // on the screen

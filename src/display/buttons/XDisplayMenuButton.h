#pragma once

#include "XDCommon/buttons/MenuButton.h"

// The text button of dialogs. Its origin is its centre.
class XDisplayMenuButton final : public MenuButton {
public:
    explicit XDisplayMenuButton(const Options& options) : MenuButton(options, planOf(options)) {}

private:
    static Plan planOf(const Options&);
};

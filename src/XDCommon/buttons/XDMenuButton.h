#pragma once

#include "XDCommon/buttons/MenuButton.h"

// The toolkit's text button. Its origin is its top-left corner.
class XDMenuButton final : public MenuButton {
public:
    explicit XDMenuButton(const Options& options) : MenuButton(options, planOf(options)) {}

private:
    static Plan planOf(const Options&);
};

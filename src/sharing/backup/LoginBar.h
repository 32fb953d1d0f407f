#pragma once

#include "XDCommon/popups/XDBlocking.h"

namespace backup {

// Stands above the web pop-up with the login page, and closes it.
class LoginBar final : public XDBlocking {
public:
    struct Options {};
    explicit LoginBar(Options);

private:
    void removed() override;
};

}  // namespace backup

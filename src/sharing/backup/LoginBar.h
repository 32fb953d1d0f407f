#pragma once

#include "XDCommon/popups/XDBlocking.h"

namespace backup {

// The bar above the web pop-up with the login page. Its button closes both.
class LoginBar final : public XDBlocking {
public:
    struct Options {};
    explicit LoginBar(Options);

private:
    void removed() override;
};

}  // namespace backup

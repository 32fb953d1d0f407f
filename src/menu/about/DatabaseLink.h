#pragma once

#include "XDCommon/XD.h"

namespace menu {

// Mails the archer's backup. It takes a double tap, so that nobody does it by accident.
class DatabaseLink final : public XD {
public:
    explicit DatabaseLink(double maxWidth);
};

}  // namespace menu

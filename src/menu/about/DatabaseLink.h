#pragma once

#include "XDCommon/XD.h"
#include "platform/sys.h"

namespace menu {

// Opens this mail with a copy of the database. It takes a double tap, so that nobody does it by accident.
class DatabaseLink final : public XD {
public:
    DatabaseLink(double maxWidth, const sys::Mail&);
};

}  // namespace menu

#pragma once

#include "XDCommon/XD.h"

namespace menu {

// Mails the archer's own backup: a zipped copy of the database. It takes a double tap, so that nobody does it
// by accident.
class DatabaseLink final : public XD {
public:
    explicit DatabaseLink(double maxWidth);

private:
    void mailDatabase();
};

}  // namespace menu

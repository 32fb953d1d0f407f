#pragma once

#include "platform/sys.h"

namespace backup {

// Adds a zipped copy of the database to this mail and opens it.
void mailDatabase(Scope& owner, const sys::Mail&);
// A backup has no recipient: the archers send it to themselves.
sys::Mail mailToOneself();

}  // namespace backup

#pragma once

#include "base/Scope.h"

namespace backup {

// Opens a mail with a zipped copy of the database: a backup that archers send to themselves.
void mailDatabase(Scope& owner);

}  // namespace backup

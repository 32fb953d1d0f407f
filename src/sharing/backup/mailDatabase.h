#pragma once

#include "base/Scope.h"

namespace backup {

// The archer's own backup: a zipped copy of the database, in a mail that is ready to be sent.
void mailDatabase(Scope& owner);

}  // namespace backup

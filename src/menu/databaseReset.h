#pragma once

#include <functional>

#include "base/Scope.h"

// For developers: asks, and then begins again with the database of a first start.
void offerDatabaseReset(Scope& owner, std::function<void()> done);

#pragma once

#include <functional>

// For developers: asks, and then begins again with the database of a first start.
void offerDatabaseReset(std::function<void()> done);

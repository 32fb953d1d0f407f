#pragma once

#include <functional>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"

namespace events {

// Asks whom of their friends an archer invites; those of the last time are marked already. `chosen` gets one
// at least, and hears nothing when the archer thinks better of it.
void chooseFriends(Scope& owner, const Uuid& archer, std::function<void(const std::vector<Uuid>&)> chosen);

}  // namespace events

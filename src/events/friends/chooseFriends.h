#pragma once

#include <functional>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"

namespace events {

// Asks which friends an archer invites. Those invited last time are selected at first. `chosen` gets at least
// one, and is not called if the archer cancels.
void chooseFriends(Scope& owner, const Uuid& archer, std::function<void(const std::vector<Uuid>&)> chosen);

}  // namespace events

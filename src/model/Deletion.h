#pragma once

#include <functional>

#include "base/Scope.h"

namespace model {

// Whether a bow, a quiver or a location may be deleted.
enum class Deletion { Allowed, IsLast, IsCurrent };

}  // namespace model

// Called when the archer has answered whether to delete something, but not if they dismiss the question.
using DeleteCleanup = std::function<void(bool wasDeleted)>;

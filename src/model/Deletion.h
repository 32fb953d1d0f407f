#pragma once

#include <functional>

#include "base/Scope.h"

namespace model {

// Whether a bow, a quiver or a location may be deleted.
enum class Deletion { Allowed, IsLast, IsCurrent };

}  // namespace model

// Hears how a deletion ended for which the archer was asked. It is not called when the question is dismissed.
using DeleteCleanup = std::function<void(bool wasDeleted)>;

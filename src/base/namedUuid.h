#pragma once

#include <initializer_list>

#include "base/Uuid.h"

namespace utilsUUID {

// The same on every device, for what follows from these records in this order.
Uuid named(std::initializer_list<Uuid> after, int number = 0);
bool mayBeNamed(const Uuid&);  // false: it is certainly none of these

}  // namespace utilsUUID

#pragma once

#include <initializer_list>

#include "base/Uuid.h"

namespace utilsUUID {

// The identifier of a record that several devices may make on their own: each of them computes the same one
// from the records that it follows from, in this order. It has the layout of `getUUID`, with the time of the
// last of them.
Uuid named(std::initializer_list<Uuid> after, int number = 0);

}  // namespace utilsUUID

#pragma once

#include <QFunctionPointer>

namespace platform {

// What the program needs only later, if at all, and what brings many libraries along, stands in a library
// beside it: loading those would be most of its start. Any thread may ask for such a library's function;
// nullptr: it is not there.
QFunctionPointer companion(const char* library, const char* function);

}  // namespace platform

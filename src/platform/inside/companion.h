#pragma once

#include <QFunctionPointer>

namespace platform {

// A function of a library beside the program that is loaded at its first use. Film, sound and the network
// bring so many libraries along that loading them would be most of the app's start. On any thread; nullptr:
// the library is not there.
QFunctionPointer companion(const char* library, const char* function);

}  // namespace platform

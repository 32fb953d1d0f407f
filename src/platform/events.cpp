/*
 * Passes both calls on to the Platform that `get` returns.
 */
#include "platform/events.h"

#include "platform/inside/Platform.h"

using platform::Platform;

namespace ui {

Events& events() {
    return Platform::get().events();
}
void quit() {
    Platform::get().leave();
}

}  // namespace ui

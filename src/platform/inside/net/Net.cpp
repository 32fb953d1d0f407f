/*
 * Finds the library's entry function at the first call and then hands out its one object.
 */
#include "platform/inside/net/Net.h"

#include "platform/inside/companion.h"

namespace platform {

Net* Net::load() {
    static Net* const net = []() -> Net* {
        const auto make = companion("archer-net", "archerNet");
        return make ? reinterpret_cast<Net* (*)()>(make)() : nullptr;
    }();
    return net;
}

}  // namespace platform

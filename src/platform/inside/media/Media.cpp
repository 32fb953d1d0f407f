/*
 * Asks the companion library for its Media once and keeps the answer, even nullptr, for the whole
 * run.
 */
#include "platform/inside/media/Media.h"

#include "platform/inside/companion.h"

namespace platform {

Media* Media::load() {
    static Media* const media = []() -> Media* {
        const auto make = companion("archer-media", "archerMedia");
        return make ? reinterpret_cast<Media* (*)()>(make)() : nullptr;
    }();
    return media;
}

void Media::preload() {
    load();
}

}  // namespace platform

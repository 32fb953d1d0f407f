#include "platform/inside/media/Media.h"

#include <QCoreApplication>
#include <QLibrary>

#include "base/log.h"

namespace platform {

namespace {

Media* library() {
    static Media* const media = []() -> Media* {
        const QString beside = QCoreApplication::applicationDirPath();
        for (const char* place : {"/libarcher-media", "/../lib/archer/libarcher-media"})
            if (const auto make = QLibrary::resolve(beside + place, "archerMedia"))
                return reinterpret_cast<Media* (*)()>(make)();
        return nullptr;
    }();
    return media;
}

}  // namespace

Media* Media::load() {
    if (!library()) logOnce("no sound and no film: libarcher-media is not beside the program");
    return library();
}

void Media::preload() {
    library();
}

}  // namespace platform

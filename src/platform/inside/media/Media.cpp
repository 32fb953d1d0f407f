#include "platform/inside/media/Media.h"

#include <QCoreApplication>
#include <QLibrary>

#include "base/log.h"

Media* Media::load() {
    static Media* const media = []() -> Media* {
        const QString beside = QCoreApplication::applicationDirPath();
        for (const char* place : {"/libarcher-media", "/../lib/archer/libarcher-media"})
            if (const auto make = QLibrary::resolve(beside + place, "archerMedia"))
                return reinterpret_cast<Media* (*)()>(make)();
        logAlways("no sound and no film: libarcher-media is not beside the program");
        return nullptr;
    }();
    return media;
}

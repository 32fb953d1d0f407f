/*
 * Looks for a library in two places, the program's own folder first, and returns the function from
 * the first that has it.
 */
#include "platform/inside/companion.h"

#include <QCoreApplication>
#include <QLibrary>
#include <string>

#include "base/log.h"

QFunctionPointer platform::companion(const char* library, const char* function) {
    const QString beside = QCoreApplication::applicationDirPath();
    // Each place ends with the start of the file's name: "sound" is looked for as "libsound".
    for (const char* place : {"/lib", "/../lib/archer/lib"})
        if (const auto found = QLibrary::resolve(beside + place + library, function)) return found;
    logAlways(std::string("not beside the program, or damaged: lib") + library);
    return nullptr;
}

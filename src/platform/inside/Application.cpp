#include "platform/inside/Application.h"

#include <QFile>
#include <QLoggingCategory>
#include <clocale>
#include <cstdio>
#include <cstdlib>

namespace platform {

namespace {

// The arguments of the program for Qt, which keeps pointers to them as long as the application lasts.
char option[] = "-platform", offscreen[] = "offscreen";
char* words[] = {nullptr, option, offscreen, nullptr};
int wordCount;

constexpr const char *busAddress = "DBUS_SESSION_BUS_ADDRESS", *noBus = "disabled:";

// Without a display Qt would print a page of advice and abort.
void tellMissingDisplay(QtMsgType type, const QMessageLogContext&, const QString&) {
    if (type != QtFatalMsg) return;
    std::fputs("archer: there is no display to open a window on\n", stderr);
    std::_Exit(2);
}

// Whether there is a desktop whose services can be reached by its message bus.
bool isInSession() {
    if (qEnvironmentVariableIsSet(busAddress)) return qgetenv(busAddress) != noBus;
    return QFile::exists(qEnvironmentVariable("XDG_RUNTIME_DIR") + "/bus");
}

int& prepare(Application::Display display, const char* desktopEntry) {
    words[0] = const_cast<char*>(desktopEntry);  // Qt only reads it
    QCoreApplication::setApplicationName("archer");
    // Qt's other player ends the program when its plug-ins are missing.
    qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    // The player that is left writes its debug messages to this category.
    QLoggingCategory::setFilterRules("default.debug=false");
    // Qt and others would start a message bus just for us.
    if (!isInSession()) qputenv(busAddress, noBus);
    wordCount = display == Application::Display::None ? 3 : 1;
    qInstallMessageHandler(tellMissingDisplay);
    return wordCount;
}

}  // namespace

Application::Application(Display display, const char* desktopEntry)
    : QApplication(prepare(display, desktopEntry), words) {
    qInstallMessageHandler(nullptr);
    setDesktopFileName(desktopEntry);
    // Qt takes over the desktop's number format, in which "1.82" may read as 1.
    std::setlocale(LC_NUMERIC, "C");
}

void Application::withoutDisplay() {
    // Never destroyed, as Qt's own statics may be gone before it.
    [[maybe_unused]] static const auto* const lasting = instance() ? nullptr : new Application(Display::None);
}

}  // namespace platform

#pragma once

#include <QApplication>

namespace platform {

// Qt as this program needs it; one in a process. `None` draws in memory only and needs no display. The
// desktop finds the icon by the name of the app's entry in its menu, a literal.
class Application final : public QApplication {
public:
    enum class Display { Desktop, None };
    explicit Application(Display, const char* desktopEntry = "archer");

    static void withoutDisplay();  // makes one that stays, unless there is one already
};

}  // namespace platform

#pragma once

#include <QApplication>

namespace platform {

// The one Qt application of a process. `None` draws in memory only and needs no display. `desktopEntry`, a
// literal, names the app's entry in the desktop's menu, where its icon is found.
class Application final : public QApplication {
public:
    enum class Display { Desktop, None };
    explicit Application(Display, const char* desktopEntry = "archer");

    static void withoutDisplay();  // makes one that stays, unless there is one already
};

}  // namespace platform

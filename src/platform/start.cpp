#include "platform/start.h"

#include <cstdlib>
#include <thread>

#include "base/Loop.h"
#include "base/Run.h"
#include "platform/inside/Application.h"
#include "platform/inside/Platform.h"
#include "platform/inside/Window.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/sys/Desktop.h"

using platform::Application;
using platform::Platform;
using platform::Program;

int runInWindow(const StartOptions& options, const Program& program) {
    const Application application(Application::Display::Desktop,
                                  options.edition == "coach" ? "archer-coach" : "archer");
    Platform platform(options, {}, std::make_unique<sys::Desktop>(options));
    const std::jthread fonts(ui::readFonts);  // they take as long as all else before the first text
    platform::Window window(platform, options);
    platform.start(program);
    window.show();
    loop().run();  // prepares the first frame while the desktop makes room for the window
    const int code = QCoreApplication::exec();
    return folderTrouble() ? EXIT_FAILURE : code;
}

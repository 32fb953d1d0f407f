#include "bench/tools/WindowProcess.h"

#include <X11/Xlib.h>
#include <X11/Xutil.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <thread>

using namespace std::chrono_literals;

namespace {

class Desktop {
public:
    Desktop() : display_(XOpenDisplay(nullptr)) {
        if (!display_) throw std::runtime_error("the benchmarks need a display: start them with ./bench");
        // A window may close while it is looked at.
        XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
    }
    ~Desktop() { XCloseDisplay(display_); }

    // Whether any window shows something: an unpainted one is black.
    bool showsAFrame() const {
        Window root, parent, *windows = nullptr;
        unsigned count = 0;
        XQueryTree(display_, DefaultRootWindow(display_), &root, &parent, &windows, &count);
        bool isPainted = false;
        for (unsigned i = 0; i < count; ++i) isPainted |= isPaintedInTheMiddle(windows[i]);
        if (windows) XFree(windows);
        return isPainted;
    }

private:
    bool isPaintedInTheMiddle(Window window) const {
        XWindowAttributes window_;
        if (!XGetWindowAttributes(display_, window, &window_) || window_.map_state != IsViewable)
            return false;
        if (window_.width < 100) return false;
        XImage* pixel =
            XGetImage(display_, window, window_.width / 2, window_.height / 2, 1, 1, AllPlanes, ZPixmap);
        if (!pixel) return false;
        const bool isPainted = XGetPixel(pixel, 0, 0) & 0xffffff;
        XDestroyImage(pixel);
        return isPainted;
    }

    Display* display_;
};

// The number after `name` in a file of the kernel's, summed over all threads.
double ofAllThreads(int process, const std::string& file, const std::string& name) {
    double sum = 0;
    for (const auto& thread :
         std::filesystem::directory_iterator("/proc/" + std::to_string(process) + "/task")) {
        std::ifstream lines(thread.path() / file);
        std::string word;
        while (!name.empty() && word != name && lines >> word) {
        }
        double value = 0;
        lines >> value;
        sum += value;
    }
    return sum;
}

}  // namespace

WindowProcess::WindowProcess(std::vector<std::string> command) {
    static const Desktop desktop;
    while (desktop.showsAFrame()) std::this_thread::sleep_for(1ms);  // the window of the process before

    std::vector<char*> words;
    for (std::string& word : command) words.push_back(word.data());
    words.push_back(nullptr);
    const auto start = std::chrono::steady_clock::now();
    if (posix_spawn(&id_, words[0], nullptr, nullptr, words.data(), environ))
        throw std::runtime_error("cannot start " + command[0]);
    while (!desktop.showsAFrame()) {
        if (waitpid(id_, nullptr, WNOHANG)) throw std::runtime_error(command[0] + " ended without a window");
        std::this_thread::sleep_for(200us);
    }
    startMs_ = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

WindowProcess::~WindowProcess() {
    kill(id_, SIGTERM);
    waitpid(id_, nullptr, 0);
}

double WindowProcess::memoryMb() const {
    std::ifstream lines("/proc/" + std::to_string(id_) + "/status");
    std::string word;
    double kilobytes = 0;
    while (word != "VmRSS:" && lines >> word) {
    }
    lines >> kilobytes;
    return kilobytes / 1024;
}

double WindowProcess::processorMs() const {
    return ofAllThreads(id_, "schedstat", "") / 1e6;
}

long WindowProcess::wakeUps() const {
    return long(ofAllThreads(id_, "status", "voluntary_ctxt_switches:"));
}

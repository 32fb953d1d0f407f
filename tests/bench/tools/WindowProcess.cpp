/*
 * Starts another program, measures the time until its window shows a picture, and then reads its
 * memory, processor time and waits from /proc. The picture is a strip of pixels fetched from the X
 * server through one connection that all objects share. A strip does not tell whose window it is
 * from, so only one such program should run at a time: the constructor waits until no window is
 * left, and the destructor ends the process.
 */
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
    // Xlib's own handler would end the benchmarks at the first error. With this one, a failed call
    // returns null or zero, which the callers test.
    Desktop() : display_(XOpenDisplay(nullptr)) {
        if (!display_) throw std::runtime_error("the benchmarks need a display: start them with ./bench");
        // A window may close while it is read.
        XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
    }
    ~Desktop() { XCloseDisplay(display_); }

    // A strip down the middle of the window. Empty if there is no window, or if it is black, as before the
    // first frame.
    Strip strip() const {
        Window root, parent, *windows = nullptr;
        unsigned count = 0;
        XQueryTree(display_, DefaultRootWindow(display_), &root, &parent, &windows, &count);
        Strip strip;
        for (unsigned i = 0; i < count && strip.empty(); ++i) strip = stripOf(windows[i]);
        if (windows) XFree(windows);
        return strip;
    }

private:
    Strip stripOf(Window window) const {
        constexpr unsigned width = 16;
        XWindowAttributes is;
        // The image of a window that is not viewable cannot be fetched, and very narrow windows
        // are passed over.
        if (!XGetWindowAttributes(display_, window, &is) || is.map_state != IsViewable || is.width < 100)
            return {};
        XImage* const image =
            XGetImage(display_, window, is.width / 2, 0, width, is.height, AllPlanes, ZPixmap);
        if (!image) return {};
        // One pixel at half the height decides. The mask leaves out the bits above the colour, so
        // that opaque black counts as black too.
        const bool isPainted = XGetPixel(image, 0, is.height / 2) & 0xffffff;
        // The string copies the pixels, because XDestroyImage frees them.
        Strip strip(image->data, isPainted ? image->bytes_per_line * image->height : 0);
        XDestroyImage(image);
        return strip;
    }

    Display* display_;
};

const Desktop& desktop() {
    static const Desktop desktop;
    return desktop;
}

// The number after `name` in a file of /proc, summed over all threads.
double ofAllThreads(int process, const std::string& file, const std::string& name) {
    double sum = 0;
    for (const auto& thread :
         std::filesystem::directory_iterator("/proc/" + std::to_string(process) + "/task")) {
        // Without a name, no word is skipped and the first number of the file counts. A thread
        // that ends before its file is read adds 0.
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

WindowProcess::WindowProcess(std::vector<std::string> command, const Strip& awaited) {
    while (!desktop().strip().empty()) std::this_thread::sleep_for(1ms);  // of the last process

    // The pointers lead into `command`, which is a copy of our own and outlives the call. The list
    // must end with a null pointer.
    std::vector<char*> words;
    for (std::string& word : command) words.push_back(word.data());
    words.push_back(nullptr);
    const auto start = std::chrono::steady_clock::now();
    const auto passed = [start] { return std::chrono::steady_clock::now() - start; };
    if (posix_spawn(&id_, words[0], nullptr, nullptr, words.data(), environ))
        throw std::runtime_error("cannot start " + command[0]);
    // The first strip is empty, so at least one pause comes before the screen is read.
    for (Strip strip; strip.empty() || (!awaited.empty() && strip != awaited); strip = desktop().strip()) {
        // The result is 0 as long as the process runs.
        if (waitpid(id_, nullptr, WNOHANG)) throw std::runtime_error(command[0] + " ended without a window");
        if (passed() > 30s) {
            // The destructor does not run if the constructor throws, so the process must be ended
            // here.
            kill(id_, SIGKILL);
            throw std::runtime_error(command[0] + " never shows what it is to show");
        }
        std::this_thread::sleep_for(200us);
    }
    startMs_ = std::chrono::duration<double, std::milli>(passed()).count();
}

Strip WindowProcess::strip() const {
    return desktop().strip();
}

WindowProcess::~WindowProcess() {
    kill(id_, SIGTERM);
    // Without this wait, the ended process would remain as a zombie.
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
    // The first number in schedstat is the time on a processor in nanoseconds: 2,500,000 become
    // 2.5 ms.
    return ofAllThreads(id_, "schedstat", "") / 1e6;
}

long WindowProcess::wakeUps() const {
    return long(ofAllThreads(id_, "status", "voluntary_ctxt_switches:"));
}

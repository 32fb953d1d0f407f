#pragma once

#include <string>
#include <vector>

using Strip = std::string;  // pixels, to compare with others

// Another program with a window, seen from outside, as the desktop sees it.
class WindowProcess {
public:
    // Waits until the middle of the window looks as it is to look; by default for its first frame.
    explicit WindowProcess(std::vector<std::string> command, const Strip& awaited = {});
    ~WindowProcess();
    WindowProcess(const WindowProcess&) = delete;

    double startMs() const { return startMs_; }
    Strip strip() const;  // as it looks now
    double memoryMb() const;
    double processorMs() const;  // since its start
    long wakeUps() const;        // how often a thread of it waited for something and got it

private:
    int id_ = 0;
    double startMs_ = 0;
};

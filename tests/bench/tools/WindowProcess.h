#pragma once

#include <string>
#include <vector>

using Strip = std::string;  // pixels, only to be compared

// Another program with a window, observed from outside.
class WindowProcess {
public:
    // Waits until the middle of the window looks like `awaited`, or by default for its first frame.
    explicit WindowProcess(std::vector<std::string> command, const Strip& awaited = {});
    ~WindowProcess();
    WindowProcess(const WindowProcess&) = delete;

    double startMs() const { return startMs_; }
    Strip strip() const;  // as it looks now
    double memoryMb() const;
    double processorMs() const;  // since its start
    long wakeUps() const;        // how often a thread has waited for something

private:
    int id_ = 0;
    double startMs_ = 0;
};

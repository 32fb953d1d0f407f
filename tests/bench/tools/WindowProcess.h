#pragma once

#include <string>
#include <vector>

// Another program with a window, seen from outside, as the desktop sees it.
class WindowProcess {
public:
    explicit WindowProcess(std::vector<std::string> command);  // waits for its first frame on the screen
    ~WindowProcess();
    WindowProcess(const WindowProcess&) = delete;

    double startMs() const { return startMs_; }
    double memoryMb() const;
    double processorMs() const;  // since its start
    long wakeUps() const;        // how often a thread of it waited for something and got it

private:
    int id_ = 0;
    double startMs_ = 0;
};

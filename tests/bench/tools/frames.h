#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fstream>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <utility>

#include "base/Error.h"
#include "base/inside/LoopInside.h"
#include "platform/test/Device.h"

// How many seconds the app works until the screen shows something. Searching it for a text does not count.

inline double secondsOf(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

struct Spent {
    // A step is the work between two moments in which a touch can be answered.
    double total = 0, longestStep = 0;
    double processor = 0;  // of all threads
    double writtenKb = 0;
};

inline double writtenKb() {  // since the start of the process
    std::ifstream figures("/proc/self/io");
    std::string name;
    while (name != "wchar:" && figures >> name) {
    }
    double bytes = 0;
    figures >> bytes;
    return bytes / 1000;
}

// From `begin` to the frame after which `isDone` holds: then the screen shows `wanted`.
inline Spent spentUntil(test::Device& device, const std::function<void()>& begin,
                        const std::function<bool()>& isDone, const std::string& wanted) {
    using Watch = std::chrono::steady_clock;
    Spent spent{.writtenKb = -writtenKb()};
    Watch::time_point last;
    const auto turned = [&] {
        const auto now = Watch::now();
        spent.longestStep = std::max(spent.longestStep,
                                     std::chrono::duration<double>(now - std::exchange(last, now)).count());
    };
    const auto step = [&](const std::function<void()>& work) {
        const std::clock_t start = std::clock();
        last = Watch::now();
        spent.total += secondsOf(work);
        turned();
        spent.processor += double(std::clock() - start) / CLOCKS_PER_SEC;
    };
    loop().inside().turned = turned;
    const std::shared_ptr<void> watched(nullptr, [](void*) { loop().inside().turned = {}; });
    step(begin);
    for (int frame = 0; !isDone(); ++frame) {
        if (frame == 1000) throw Error("1,000 frames have not shown " + wanted);
        step([&] { device.advance(17); });
    }
    spent.writtenKb += writtenKb();
    return spent;
}

inline double secondsUntil(test::Device& device, const std::function<void()>& begin,
                           const std::function<bool()>& isDone, const std::string& wanted) {
    return spentUntil(device, begin, isDone, wanted).total;
}

// From `begin` to the frame in which `text` can be read.
inline double secondsUntil(test::Device& device, const std::function<void()>& begin,
                           const std::string& text) {
    return secondsUntil(
        device, begin, [&] { return device.find(text).has_value(); }, text);
}

// The same from a tap on a button.
inline double secondsUntil(test::Device& device, const std::string& button, const std::string& text) {
    const ui::Rect at = device.find(button).value();
    return secondsUntil(
        device,
        [&] {
            device.tapAt({at.x + at.w / 2, at.y + at.h / 2});
        },
        text);
}

// The longest frame while a list moves that a finger has flung from `start`, once by each of `ways`.
inline double longestFrameOfFlings(test::Device& device, ui::Point start,
                                   std::initializer_list<ui::Point> ways) {
    double longest = 0;
    for (const ui::Point way : ways) {
        device.drag(start, {start.x + way.x, start.y + way.y}, 100);
        for (int frame = 0; frame < 300; ++frame)
            longest = std::max(longest, secondsOf([&] { device.advance(1000. / 60); }));
    }
    return longest;
}

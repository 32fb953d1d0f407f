#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <utility>
#include <vector>

// What happens is written down as one line each, and read in order.
struct Heard : testing::Test {
    std::vector<std::string> heard;

    std::vector<std::string> news() { return std::exchange(heard, {}); }
    std::function<void()> says(const std::string& what) {
        return [this, what] { heard.push_back(what); };
    }
};

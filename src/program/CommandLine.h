#pragma once

#include <span>
#include <string>

#include "platform/StartOptions.h"

struct CommandLine {
    StartOptions start;
    bool isRemote = false, wantsHelp = false;

    explicit CommandLine(std::span<const char* const> words);  // throws an `Error` that says what is wrong
    static std::string help();
};

#pragma once

#include <span>
#include <string>

#include "platform/StartOptions.h"

struct CommandLine {
    StartOptions start;
    bool isRemote = false, wantsHelp = false;

    explicit CommandLine(std::span<const char* const> words);  // throws what is wrong with them
    static std::string help();
};

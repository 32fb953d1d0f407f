#pragma once

#include <optional>
#include <string>
#include <string_view>

// The pictures that may lie behind a screen, and whom to thank for them.
namespace XLogicBackground {

std::string getBackgroundFileName(std::optional<unsigned> index = {});  // they come round; none: any

struct Credit {
    std::string line, explanation;
};
Credit getCreditInfo(std::string_view imageName);  // throws for a picture that has none

}  // namespace XLogicBackground

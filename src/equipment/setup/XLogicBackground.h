#pragma once

#include <optional>
#include <string>
#include <string_view>

// The background pictures of screens, and their credits.
namespace XLogicBackground {

// Beyond the last it begins again; none: any.
std::string getBackgroundFileName(std::optional<unsigned> index = {});

struct Credit {
    std::string line, explanation;
};
Credit getCreditInfo(std::string_view imageName);  // throws if the picture has no credit

}  // namespace XLogicBackground

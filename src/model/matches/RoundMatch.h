#pragma once

#include <optional>
#include <string>

class XLogicRound;

// As much of a match as the card of its round needs.
struct RoundMatch {
    std::string name;
    bool isShootingEnabled;
};
std::optional<RoundMatch> matchOf(const XLogicRound&);  // only the archer's edition knows it

#pragma once

#include <optional>
#include <string>

class XLogicRound;

namespace model {

// As much of a match as the card of its round needs.
struct RoundMatch {
    std::string name;
    bool isShootingEnabled;
};

}  // namespace model

std::optional<model::RoundMatch> matchOf(const XLogicRound&);  // only the archer's edition knows it

#pragma once

#include <optional>
#include <string>

class XLogicRound;

namespace model {

// What the card of a round shows of its match.
struct RoundMatch {
    std::string name;
    bool isShootingEnabled;
};

}  // namespace model

std::optional<model::RoundMatch> matchOf(const XLogicRound&);  // none also in the coach's edition

#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Scope.h"
#include "rounds/custom/RoundDraft.h"

namespace rounds {

struct RoundNameQuestion {
    std::string title;
    RoundName now;
    bool isProposal = false;          // typing replaces the name
    std::optional<Uuid> roundType{};  // that is renamed; empty: it is not stored yet
    std::function<void(const RoundName&)> accepted;
};

// Asks for the name of a custom round type, until no other has the same.
void askForRoundName(Scope& owner, const RoundNameQuestion&);

}  // namespace rounds

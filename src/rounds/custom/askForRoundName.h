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
    bool isProposal = false;          // the name gives way to what is typed
    std::optional<Uuid> roundType{};  // whose name it is, once that is stored
    std::function<void(const RoundName&)> accepted;
};

// Asks what a round type of the archer's own is called, until its name is one that no other has.
void askForRoundName(Scope& owner, const RoundNameQuestion&);

}  // namespace rounds

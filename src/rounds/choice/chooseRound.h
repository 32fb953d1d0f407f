#pragma once

#include <functional>

#include "base/Scope.h"
#include "rounds/choice/options/optionRules.h"

class XDBlockingPopup;

namespace rounds {

// What the archer may choose from, and what happens with the choice.
struct RoundQuestion {
    Required<Uuid> archerUUID;

    // Called at most once, when the pop-up has closed and the database is open. The archer may have been
    // asked for options in between.
    using Callback = std::function<void(const Uuid& roundTypeUUID, const RoundOptions&)>;
    Required<Callback> callback;

    bool allowPractice = true, allowCloning = true, allowCustom = true, allowElimination = true;
    RoundOptionLimits roundOptionLimits{};

    // The card that is selected when the archer comes back to the list from the options.
    std::optional<Uuid> selected{};
    std::function<void(const Uuid& selected)> askAgain{};  // set by `chooseRound`
};

}  // namespace rounds

// Asks in a pop-up for the next round of an event of this category. The caller builds the round.
//
//     chooseRound(scope_, XEnumCategoryType::TARGET, {.archerUUID = archer, .callback = startRound});
Ptr<XDBlockingPopup> chooseRound(Scope& owner, XEnumCategoryType, rounds::RoundQuestion);
bool canChooseRound(XEnumCategoryType);  // else `chooseRound` throws

// The same for a match. Others will build the round on their devices, so only rounds and options are offered
// that they can build.
Ptr<XDBlockingPopup> chooseRoundOfMatch(Scope& owner, XEnumCategoryType, const Uuid& archer,
                                        rounds::RoundQuestion::Callback);

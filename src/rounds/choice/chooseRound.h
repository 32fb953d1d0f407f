#pragma once

#include <functional>

#include "base/Scope.h"
#include "rounds/choice/options/optionRules.h"

class XDBlockingPopup;

namespace rounds {

// What the archer may choose from, and who hears the choice.
struct RoundQuestion {
    Required<Uuid> archerUUID;

    // Once at most, when the pop-up has closed and the database is open. The options overlay may stand in
    // between.
    using Callback = std::function<void(const Uuid& roundTypeUUID, const RoundOptions&)>;
    Required<Callback> callback;

    bool allowPractice = true, allowCloning = true, allowCustom = true, allowElimination = true;
    RoundOptionLimits roundOptionLimits{};

    // Of the list that the archer comes back to from the options: the card that was chosen there.
    std::optional<Uuid> selected{};
    std::function<void(const Uuid& selected)> askAgain{};  // `chooseRound` fills it in
};

}  // namespace rounds

// Asks in a pop-up for the next round of an event of this category. It builds none.
//
//     chooseRound(scope_, XEnumCategoryType::TARGET, {.archerUUID = archer, .callback = startRound});
Ptr<XDBlockingPopup> chooseRound(Scope& owner, XEnumCategoryType, rounds::RoundQuestion);
bool canChooseRound(XEnumCategoryType);  // else `chooseRound` throws

// The same for a match. Others will build the round on their devices: only what they can take over is
// offered.
Ptr<XDBlockingPopup> chooseRoundOfMatch(Scope& owner, XEnumCategoryType, const Uuid& archer,
                                        rounds::RoundQuestion::Callback);

/*
 * Decides which options a round type offers and keeps the flags consistent when one changes. A
 * flag has a usual value for the round and, except for inside-out, an optional value per set that
 * overrides it. Reading combines the two, while setting writes the usual value and clears the
 * overrides.
 */
#include "rounds/choice/options/optionRules.h"

#include <algorithm>

#include "base/appConstants.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"

namespace rounds {

using appConstants::maxSecondsPerEnd, appConstants::minSecondsPerEnd;

namespace {

// Member pointers let turn() and isOn() handle the flags with the same code.
struct Field {
    bool RoundOptions::*usual;
    std::optional<bool> SetOptions::*ofSet;  // nullptr: all sets have the same
};

Field fieldOf(Flag flag) {
    // Indexed by the flag's number, so the order must match the Flag enum. The same holds for the
    // list in isOffered().
    constexpr Field fields[] = {{&RoundOptions::useInsideOut, nullptr},
                                {&RoundOptions::numberedArrows, &SetOptions::numberedArrows},
                                {&RoundOptions::useShotMetrics, &SetOptions::shotMetrics},
                                {&RoundOptions::useTimer, &SetOptions::timerEnabled}};
    return fields[int(flag)];
}

void turn(RoundOptions& options, Flag flag, bool on) {
    const auto [usual, ofSet] = fieldOf(flag);
    options.*usual = on;
    if (!ofSet) return;
    // Clearing the sets' own values makes them follow the new usual one.
    for (auto& [roundSet, set] : options.endSetOptions) (set.*ofSet).reset();
}

}  // namespace

Offer offerFor(const XLogicRoundType& type, const RoundOptionLimits& limits, bool metricsAllowed) {
    const bool isDuel = type.matchTypeEnum == XEnumMatchType::WA_RECURVE_ELIMINATION ||
                        type.matchTypeEnum == XEnumMatchType::WA_COMPOUND_ELIMINATION;
    const bool tellsArrowsApart = !type.usesAnimalQuiver() && !isDuel;
    const bool isCourse =
        type.isNfaaRound() || type.isFitaFieldRound() || type.isNFASFieldRound() || type.is3DRound();
    return {.numbered = tellsArrowsApart && limits.allowNumbered,
            .metrics = tellsArrowsApart && limits.allowMetrics && metricsAllowed,
            .timer = !isCourse,
            .arrowsPerEnd = type.isTargetRound() && !isDuel};
}

Offer offerOnScreen(const XLogicRoundType& type, const RoundOptionLimits& limits) {
    return offerFor(type, limits, utilsCloudState::gAllowMetrics());
}

bool isOffered(const Offer& offer, Flag flag) {
    const bool offered[] = {true, offer.numbered, offer.metrics, offer.timer};
    return offered[int(flag)];
}

// The usual value counts for sets without their own. Usual off with one set on gives true; usual
// on with each set off gives false.
bool isOn(const RoundOptions& options, Flag flag) {
    const auto [usual, ofSet] = fieldOf(flag);
    const bool isUsual = options.*usual;
    if (!ofSet || options.endSetOptions.empty()) return isUsual;
    return std::ranges::any_of(options.endSetOptions,
                               [&](const auto& entry) { return (entry.second.*ofSet).value_or(isUsual); });
}

// Uses turn() for the dependent flags, so one change does not set off another round of rules.
// Switching metrics off leaves numbering and timer as they are.
void setFlag(RoundOptions& options, const Offer& offer, Flag flag, bool on) {
    turn(options, flag, on);
    if (flag == Flag::Metrics && on) {
        turn(options, Flag::Timer, false);
        // Numbering goes on with metrics if it is offered, and off if it is not.
        turn(options, Flag::Numbered, offer.numbered);
    }
    if ((flag == Flag::Numbered && !on) || (flag == Flag::Timer && on)) turn(options, Flag::Metrics, false);
}

// The limit of 12 applies on the way up. From 6 of 30 arrows a step up gives 10; from 18 of 36 a
// step down gives 12, and a step up from there finds nothing.
std::optional<int> nextSplit(int total, int now, int direction) {
    constexpr int mostPerEnd = 12;
    for (int count = now + direction; count >= 1 && (direction < 0 || count <= mostPerEnd);
         count += direction)
        if (total % count == 0) return count;
    return {};
}

std::optional<int> nextSeconds(int now, int direction) {
    const int next = now + 10 * direction;
    // Tests just the limit in the direction of travel, so a time beyond one limit can still step
    // back towards the range.
    if (direction > 0 ? next > maxSecondsPerEnd : next < minSecondsPerEnd) return {};
    return next;
}

}  // namespace rounds

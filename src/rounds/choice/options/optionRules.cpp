#include "rounds/choice/options/optionRules.h"

#include <algorithm>

#include "base/appConstants.h"
#include "data/settings/keys.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace rounds {

using appConstants::maxSecondsPerEnd, appConstants::minSecondsPerEnd;

namespace {

bool RoundOptions::*fieldOf(Flag flag) {
    constexpr bool RoundOptions::*fields[] = {&RoundOptions::useInsideOut, &RoundOptions::numberedArrows,
                                              &RoundOptions::useShotMetrics, &RoundOptions::useTimer};
    return fields[int(flag)];
}

SetOptions startingSet(const XLogicRoundSet& set, const SetOptions& earlier) {
    const bool isSplit = earlier.shotsPerEnd > 0 && earlier.endsInSet > 0 &&
                         std::int64_t(*earlier.shotsPerEnd) * *earlier.endsInSet == set.fetchTotalArrows();
    return {.faceUUID = XLogicFace::fetchFaceIfExists(earlier.faceUUID) ? earlier.faceUUID : set.faceUUID,
            .secondsPerEnd = earlier.secondsPerEnd ? earlier.secondsPerEnd : set.secondsPerEnd,
            .shotsPerEnd = isSplit ? earlier.shotsPerEnd : set.shotsPerEnd,
            .endsInSet = isSplit ? earlier.endsInSet : set.endsInSet};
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

bool isOn(const RoundOptions& options, Flag flag) {
    return options.*fieldOf(flag);
}

void press(RoundOptions& options, const Offer& offer, Flag flag, bool on) {
    options.*fieldOf(flag) = on;
    if (flag == Flag::Metrics && on) {
        options.useTimer = false;
        options.numberedArrows = offer.numbered;
    }
    if ((flag == Flag::Numbered && !on) || (flag == Flag::Timer && on)) options.useShotMetrics = false;
}

std::optional<int> nextSplit(int total, int now, int direction) {
    constexpr int mostPerEnd = 12;
    for (int count = now + direction; count >= 1 && (direction < 0 || count <= mostPerEnd);
         count += direction)
        if (total % count == 0) return count;
    return {};
}

std::optional<int> nextSeconds(int now, int direction) {
    const int next = now + 10 * direction;
    if (direction > 0 ? next > maxSecondsPerEnd : next < minSecondsPerEnd) return {};
    return next;
}

RoundOptions startingOptions(const XLogicRoundType& type, const RoundOptions& earlier,
                             const RoundOptionLimits& limits) {
    RoundOptions options{.useInsideOut = earlier.useInsideOut,
                         .useTimer = earlier.useTimer,
                         .numberedArrows = earlier.numberedArrows && limits.allowNumbered,
                         .useShotMetrics = earlier.useShotMetrics && limits.allowMetrics,
                         .secondsPerEnd = earlier.secondsPerEnd};
    if (type.isWAMatchPlay()) options.matchOpponentType = keys::lastMatchOpponentStyle.get();

    auto style = type.defaultScoringStyle();
    if (!style) style = XLogicFaceGroup::fetchFaceGroup(type.faceGroupUUID)->getDefaultScoringStyle();
    options.scoringStyleUUID = style->uuid;
    if (!style->canInsideOut) options.useInsideOut = false;

    for (const auto& set : type.roundSets) {
        const auto chosen = earlier.endSetOptions.find(set->uuid);
        options.endSetOptions[set->uuid] =
            startingSet(*set, chosen == earlier.endSetOptions.end() ? SetOptions{} : chosen->second);
    }
    return options;
}

RoundOptions startingPracticeOptions(RoundOptions options) {
    using namespace databaseConstants;
    auto face = XLogicFace::fetchFaceIfExists(options.faceUUID);
    if (!face) face = XLogicFace::fetchFaceIfExists(keys::lastPracticeSessionFaceUUID.get());
    if (!face) face = XLogicFace::fetchFace(faceFita40_UUID);
    options.faceUUID = face->uuid;

    const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(options.scoringStyleUUID);
    if (!style || !face->faceGroup->canUseStyle(style))
        options.scoringStyleUUID = face->faceGroup->getDefaultScoringStyle()->uuid;

    auto distance = XLogicDistance::fetchDistanceIfExists(options.distanceUUID);
    if (!distance)
        distance = XLogicDistance::fetchDistanceIfExists(keys::lastPracticeSessionDistanceUUID.get());
    options.distanceUUID = distance ? distance->uuid : distance18M_UUID;

    options.secondsPerEnd = std::clamp(options.secondsPerEnd, minSecondsPerEnd, maxSecondsPerEnd);
    if (!options.isAdvanced)
        options.useInsideOut = options.numberedArrows = options.useShotMetrics = options.useTimer = false;
    return options;
}

}  // namespace rounds

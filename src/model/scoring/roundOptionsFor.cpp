/*
 * Turns earlier options into ones that the round type can be shot with. The steps build on each
 * other: a practice session first gets a face and a distance, the face group follows from the face
 * or the type, and the scoring style and the end-sets are then checked against that group. The
 * limits come last, so that they also reach the end-sets just built.
 */
#include "model/scoring/roundOptionsFor.h"

#include <algorithm>

#include "base/appConstants.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

using namespace appConstants;

namespace {

// The options of a match come from another device.
bool isShootable(const SetOptions& set) {
    // Zero passes for both counts; a negative one does not.
    constexpr int mostEnds = 1000;
    return set.shotsPerEnd >= 0 && set.shotsPerEnd <= maxArrowsPerQuiver && set.endsInSet >= 0 &&
           set.endsInSet <= mostEnds;
}

SetOptions setOptionsFor(const XLogicRoundSet& set, const XLogicFaceGroup& faces, SetOptions options) {
    // A face of another group, or one that is not found, gives way to the face of the round type.
    const auto face = XLogicFace::fetchFaceIfExists(options.faceUUID);
    if (!face || face->faceGroup->uuid != faces.uuid) options.faceUUID = set.faceUUID;
    // A time out of range is replaced, not clamped as in a practice session.
    if (!(options.secondsPerEnd >= minSecondsPerEnd && options.secondsPerEnd <= maxSecondsPerEnd))
        options.secondsPerEnd = set.secondsPerEnd;
    // If one count is out of range, both are replaced: 3 shots in 2000 ends gives neither the 3
    // nor the 2000.
    if (!isShootable(options)) {
        options.shotsPerEnd = set.shotsPerEnd;
        options.endsInSet = set.endsInSet;
    }
    return options;
}

Ptr<XLogicScoringStyle> styleFor(const XLogicRoundType& type, const XLogicFaceGroup& faces,
                                 const std::optional<Uuid>& chosen) {
    // The chosen style goes before the default of the type. Either may be null or unusable on
    // these faces.
    for (const auto& style :
         {XLogicScoringStyle::fetchScoringStyleIfExists(chosen), type.defaultScoringStyle()})
        if (style && faces.canUseStyle(style)) return style;
    return faces.getDefaultScoringStyle();
}

void completePractice(RoundOptions& options) {
    // Each fallback is tried when those before it found nothing: the given face, the last one
    // used, a fixed one, the first in the list.
    auto face = XLogicFace::fetchFaceIfExists(options.faceUUID);
    if (!face) face = XLogicFace::fetchFaceIfExists(keys::lastPracticeSessionFaceUUID.get());
    if (!face) face = XLogicFace::fetchFaceIfExists(databaseConstants::faceFita40_UUID);
    if (!face) face = XLogicFace::fetchAllFacesSorted().at(0);
    options.faceUUID = face->uuid;

    auto distance = XLogicDistance::fetchDistanceIfExists(options.distanceUUID);
    if (!distance)
        distance = XLogicDistance::fetchDistanceIfExists(keys::lastPracticeSessionDistanceUUID.get());
    if (!distance) distance = XLogicDistance::fetchDistanceIfExists(databaseConstants::distance18M_UUID);
    if (!distance) distance = XLogicDistance::fetchFixedDistance(20, "Yards");
    options.distanceUUID = distance->uuid;

    options.secondsPerEnd = std::clamp(options.secondsPerEnd, minSecondsPerEnd, maxSecondsPerEnd);
}

void ruleOut(RoundOptions& options, bool RoundOptions::*flag, std::optional<bool> SetOptions::*ofSet) {
    options.*flag = false;
    // An end-set without a value of its own keeps none.
    for (auto& [roundSet, set] : options.endSetOptions)
        if (set.*ofSet) set.*ofSet = false;
}

}  // namespace

Ptr<XLogicFaceGroup> faceGroupFor(const XLogicRoundType& type, const RoundOptions& options) {
    // `value()` throws without a face, so `completePractice` must run before this.
    if (type.isPracticeSession()) return XLogicFace::fetchFace(options.faceUUID.value())->faceGroup;
    const auto own = type.faceGroup();
    return own ? own : XLogicFaceGroup::fetchFaceGroup(keys::lastFaceGroupUUID.get());
}

bool hasPracticeTarget(const RoundOptions& options) {
    return XLogicFace::fetchFaceIfExists(options.faceUUID) &&
           XLogicDistance::fetchDistanceIfExists(options.distanceUUID);
}

RoundOptions roundOptionsFor(const XLogicRoundType& type, const RoundOptions& earlier,
                             const RoundOptionLimits& limits) {
    RoundOptions options = earlier;
    const bool isPractice = type.isPracticeSession();
    if (isPractice) completePractice(options);

    const auto faces = faceGroupFor(type, options);
    const auto style = styleFor(type, *faces, earlier.scoringStyleUUID);
    options.scoringStyleUUID = style->uuid;
    // A practice session keeps the choice whatever its style.
    if (!style->canInsideOut && !isPractice) options.useInsideOut = false;

    if (!type.isWAMatchPlay())
        options.matchOpponentType.reset();
    else if (!options.matchOpponentType)
        options.matchOpponentType = keys::lastMatchOpponentStyle.get();

    // Rebuilt from the sets of this type. If the earlier options have sets A and B and the type
    // has B and C, A is dropped, B is checked and C starts from defaults.
    options.endSetOptions.clear();
    for (const auto& set : type.roundSets) {
        const auto chosen = earlier.endSetOptions.find(set->uuid);
        options.endSetOptions[set->uuid] = setOptionsFor(
            *set, *faces, chosen == earlier.endSetOptions.end() ? SetOptions{} : chosen->second);
    }
    if (!limits.allowNumbered) ruleOut(options, &RoundOptions::numberedArrows, &SetOptions::numberedArrows);
    if (!limits.allowMetrics) ruleOut(options, &RoundOptions::useShotMetrics, &SetOptions::shotMetrics);
    return options;
}

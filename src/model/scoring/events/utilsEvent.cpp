#include "model/scoring/events/utilsEvent.h"

#include "base/Notices.h"
#include "base/appConstants.h"
#include "base/log.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "model/equipment/quiverMax.h"
#include "model/people/XLogicUser.h"
#include "model/sharedSettings.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

Ptr<XLogicFaceGroup> faceGroupFor(const XLogicRoundType& type, const RoundOptions& options) {
    if (type.isPracticeSession()) {
        if (!options.faceUUID || !options.distanceUUID)
            throw Error("A practice session needs a face and a distance");
        return XLogicFace::fetchFace(*options.faceUUID)->faceGroup;
    }
    const auto own = type.faceGroup();
    return own ? own : XLogicFaceGroup::fetchFaceGroup(keys::lastFaceGroupUUID.get());
}

// One that the archer has chosen is offered first the next time, unless it merely came with the round type.
Uuid styleFor(const XLogicRoundType& type, const XLogicFaceGroup& faces, const std::optional<Uuid>& chosen) {
    auto style = chosen ? XLogicScoringStyle::fetchScoringStyleIfExists(chosen) : type.defaultScoringStyle();
    if (!style || !faces.canUseStyle(style)) {
        if (chosen)
            logit("The scoring style " + std::string(chosen->text()) + " is not one of " + faces.name);
        style = faces.getDefaultScoringStyle();
    }
    if (chosen && chosen != type.defaultScoringStyleUUID) faces.setDefaultScoringStyle(*style);
    return style->uuid;
}

// Without the quiver no arrow has a number that a shot could keep, and slots with numbers would mislead.
bool hasQuiver(const Uuid& archer) {
    return quiverMaxOf(XLogicUser::fetchIfExists(archer)).has_value();
}

RoundOptions withoutNumbers(RoundOptions options) {
    options.numberedArrows = false;
    for (auto& [roundSet, set] : options.endSetOptions)
        if (set.numberedArrows) set.numberedArrows = false;
    return options;
}

Ptr<XLogicSet> newSet(const RoundOptions& options) {
    const auto set = std::make_shared<XLogicSet>();
    set->date = Clock::epoch();
    set->entryTypeEnum = keys::lastEntryType.get();
    set->timerEnabled = options.useTimer;
    set->numberedArrows = options.numberedArrows;
    set->shotMetrics = options.useShotMetrics;
    return set;
}

void addPracticeSet(XLogicRound& round, const RoundOptions& options) {
    const auto set = newSet(options);
    set->faceUUID = options.faceUUID;
    set->distanceUUID = XLogicDistance::fetchDistance(*options.distanceUUID)->uuid;
    set->endsInSet = set->shotsPerEnd = 0;
    set->secondsPerEnd = options.secondsPerEnd;
    if (set->shotMetrics) set->entryTypeEnum = XEnumEntryType::TARGET;  // only arrows on a face are measured
    round.assertSet(set)->populateEnds();

    keys::lastPracticeSessionDistanceUUID.set(*set->distanceUUID);
    keys::lastPracticeSessionFaceUUID.set(*set->faceUUID);
}

// The options of a match come from another device.
bool isShootable(const SetOptions& chosen) {
    constexpr int mostEnds = 1000;
    return chosen.shotsPerEnd >= 0 && chosen.shotsPerEnd <= appConstants::maxArrowsPerQuiver &&
           chosen.endsInSet >= 0 && chosen.endsInSet <= mostEnds;
}

void addSet(XLogicRound& round, const Ptr<XLogicRoundSet>& roundSet, const RoundOptions& options) {
    const auto entry = options.endSetOptions.find(roundSet->uuid);
    const SetOptions chosen = entry == options.endSetOptions.end() ? SetOptions{} : entry->second;

    const auto set = newSet(options);
    set->roundSet = roundSet;
    set->date += 1;  // after its event, which may be of this second
    set->distanceUUID = roundSet->distanceUUID;
    const auto face = XLogicFace::fetchFaceIfExists(chosen.faceUUID);
    set->faceUUID = face && face->faceGroup == round.faceGroup ? chosen.faceUUID : roundSet->faceUUID;
    set->shotsPerEnd = isShootable(chosen) ? chosen.shotsPerEnd : roundSet->shotsPerEnd;
    set->endsInSet = isShootable(chosen) ? chosen.endsInSet : roundSet->endsInSet;
    set->secondsPerEnd = chosen.secondsPerEnd.value_or(roundSet->secondsPerEnd.value_or(0));
    set->timerEnabled = chosen.timerEnabled.value_or(set->timerEnabled);
    set->numberedArrows = chosen.numberedArrows.value_or(set->numberedArrows);
    set->shotMetrics = !round.matchUUID && chosen.shotMetrics.value_or(set->shotMetrics);
    if (set->shotMetrics) set->entryTypeEnum = XEnumEntryType::TARGET;
    round.assertSet(set)->populateEnds();
}

}  // namespace

Ptr<XLogicRound> utilsEvent::populateRoundTypeSets(XLogicEvent& event, const Ptr<XLogicRoundType>& type,
                                                   const RoundOptions& wanted,
                                                   const std::optional<Uuid>& matchUUID) {
    if (!type) throw Error("The roundType is required ... sorry we are unable to complete this operation");
    event.demandUnlocked();
    const Uuid archer = event.archerUUID.value_or(event.ownerUUID);
    const RoundOptions options = hasQuiver(archer) ? wanted : withoutNumbers(wanted);
    const auto faces = faceGroupFor(*type, options);

    const auto alive = event.shared_from_this();  // a rollback lets go of it
    Transaction transaction;
    auto round = std::make_shared<XLogicRound>();
    round->roundType = type;
    round->roundTypeUUID = type->uuid;
    round->faceGroupUUID = faces->uuid;
    round->scoringStyleUUID = styleFor(*type, *faces, options.scoringStyleUUID);
    round->useInsideOut = options.useInsideOut;
    round->matchOpponentTypeEnum = options.matchOpponentType;
    round->matchUUID = matchUUID;
    round = event.assertNewRound(round);

    type->incrementUseCount();
    if (type->isPracticeSession())
        addPracticeSet(*round, options);
    else
        for (const auto& roundSet : type->roundSets) addSet(*round, roundSet, options);
    transaction.commit();
    if (options != wanted)
        notices().transientWarning(
            archer == db().currentUserUUID ? tr("xdScoreCard_needsQuiver") : tr("coach_withoutNumbers"),
            3000);
    return round;
}

Ptr<XLogicRound> utilsEvent::buildNewRound(XLogicEvent& event, const Ptr<XLogicRoundType>& type,
                                           const RoundOptions& options,
                                           const std::optional<Uuid>& matchUUID) {
    const auto round = populateRoundTypeSets(event, type, options, matchUUID);
    sharedSettings::lastSelectedRoundUUID.set(round->uuid);
    return round;
}

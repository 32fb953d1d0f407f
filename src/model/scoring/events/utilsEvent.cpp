/*
 * Turns a round type and the archer's options into a stored round with its end-sets and ends. The
 * options are first cut down to what the type, a match and the archer's quiver permit, and the
 * writes then share one transaction, so a failure on the way leaves no half-built round. Practice
 * sessions get a single open set, other types one set for each of their round-sets, and both kinds
 * start from the same basic set. The selected round changes after the commit, and just for callers
 * that ask for it.
 */
#include "model/scoring/events/utilsEvent.h"

#include "base/Notices.h"
#include "base/namedUuid.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "data/settings/sharedSettings.h"
#include "model/equipment/quiverMax.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/roundOptionsFor.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

// One that the archer has chosen is offered first the next time, unless it merely came with the round type.
void rememberStyle(const XLogicRoundType& type, const XLogicFaceGroup& faces, const Uuid& style) {
    if (style != type.defaultScoringStyleUUID)
        faces.setDefaultScoringStyle(*XLogicScoringStyle::fetchScoringStyle(style));
}

// Without the quiver no arrow has a number that a shot could keep, and slots with numbers would mislead.
bool hasQuiver(const Uuid& archer) {
    return quiverMaxOf(XLogicUser::fetchIfExists(archer)).has_value();
}

// Fills in what both kinds of set share. The callers add face, distance and counts, and may
// replace the values set here, so their own assignments have to come after this call.
Ptr<XLogicSet> newSet(const XLogicEvent& event, const RoundOptions& options) {
    const auto set = std::make_shared<XLogicSet>();
    // In a historical event the set takes the date of that event, otherwise the present time.
    set->date = event.isHistorical ? event.date : Clock::epoch();
    set->entryTypeEnum = sharedSettings::lastEntryType.get();
    set->timerEnabled = options.useTimer;
    set->numberedArrows = options.numberedArrows;
    set->shotMetrics = options.useShotMetrics;
    return set;
}

// Relies on the check in populateRoundTypeSets that a face and a distance were chosen, since both
// are dereferenced at the end.
void addPracticeSet(XLogicRound& round, const RoundOptions& options) {
    const auto set = newSet(*round.event(), options);
    set->faceUUID = options.faceUUID;
    set->distanceUUID = options.distanceUUID;
    // Zero marks a set without a fixed length: Course::isOverAt does not report such a set as
    // over, so ends can be added as long as the archer goes on.
    set->endsInSet = set->shotsPerEnd = 0;
    set->secondsPerEnd = options.secondsPerEnd;
    if (set->shotMetrics) set->entryTypeEnum = XEnumEntryType::TARGET;  // only arrows on a face are measured
    round.assertSet(set)->populateEnds();

    // These settings keep the choices of the latest practice session. Sets of other round types do
    // not touch them.
    keys::lastPracticeSessionDistanceUUID.set(*set->distanceUUID);
    keys::lastPracticeSessionFaceUUID.set(*set->faceUUID);
    keys::lastNumberedArrows.set(set->numberedArrows);
}

void addSet(XLogicRound& round, const Ptr<XLogicRoundSet>& roundSet, const RoundOptions& options) {
    // Throws if the options have no entry for this round-set, which stops the creation before the
    // commit.
    const SetOptions& chosen = options.endSetOptions.at(roundSet->uuid);
    const auto event = round.event();
    const auto set = newSet(*event, options);
    set->roundSet = roundSet;
    // The uuid follows from the round's uuid and the number of sets so far, so the same round and
    // position give the same uuid again. It has to be set before assertSet adds this set to the
    // count.
    if (round.matchUUID) set->uuid = utilsUUID::named({round.uuid}, round.fetchSetCount());
    if (!event->isHistorical) set->date += 1;  // after its event, which may be of this second
    set->distanceUUID = roundSet->distanceUUID;
    set->faceUUID = chosen.faceUUID;
    set->shotsPerEnd = chosen.shotsPerEnd;
    set->endsInSet = chosen.endsInSet;
    set->secondsPerEnd = chosen.secondsPerEnd.value_or(0);
    // What was chosen for this set wins over the value for the whole round: with useTimer on, a
    // timerEnabled of false turns the timer off here, and an empty one leaves it on.
    set->timerEnabled = chosen.timerEnabled.value_or(set->timerEnabled);
    set->numberedArrows = chosen.numberedArrows.value_or(set->numberedArrows);
    set->shotMetrics = chosen.shotMetrics.value_or(set->shotMetrics);
    // Comes after the set's own choice, because that can still switch the measuring on or off.
    if (set->shotMetrics) set->entryTypeEnum = XEnumEntryType::TARGET;
    round.assertSet(set)->populateEnds();
}

}  // namespace

// The checks come before the transaction and throw, so a refused request writes nothing.
Ptr<XLogicRound> utilsEvent::populateRoundTypeSets(XLogicEvent& event, const Ptr<XLogicRoundType>& type,
                                                   const RoundOptions& wanted,
                                                   const std::optional<Uuid>& matchUUID,
                                                   const Uuid& identifier) {
    if (!type) throw Error("The roundType is required ... sorry we are unable to complete this operation");
    event.demandUnlocked();
    const Uuid archer = event.shooter();
    if (type->isPracticeSession() && !hasPracticeTarget(wanted))
        throw Error("A practice session needs a face and a distance");
    const RoundOptions allowed =
        roundOptionsFor(*type, wanted, matchUUID ? limitsOfMatches : RoundOptionLimits{});
    // The second pass just takes away numbered arrows. Keeping both results lets the comparison
    // after the commit tell a loss through the missing quiver, which is worth a warning, from
    // limits of the type or the match, which are not.
    const RoundOptions options =
        hasQuiver(archer) ? allowed : roundOptionsFor(*type, allowed, {.allowNumbered = false});
    const auto faces = faceGroupFor(*type, options);

    const auto alive = event.shared_from_this();  // a rollback lets go of it
    Transaction transaction;
    auto round = std::make_shared<XLogicRound>();
    round->uuid = identifier;
    round->roundType = type;
    round->roundTypeUUID = type->uuid;
    round->faceGroupUUID = faces->uuid;
    round->scoringStyleUUID = options.scoringStyleUUID;
    round->useInsideOut = options.useInsideOut;
    if (!matchUUID || wanted.matchOpponentType)  // a friend is no opponent whose score the app makes up
        round->matchOpponentTypeEnum = options.matchOpponentType;
    round->matchUUID = matchUUID;
    // Continue with the round that the event returns, not with the one built above.
    round = event.assertNewRound(round);

    // The use count and the remembered style belong to the same transaction, so they are undone
    // too if one of the sets fails.
    type->incrementUseCount();
    rememberStyle(*type, *faces, *options.scoringStyleUUID);
    if (type->isPracticeSession())
        addPracticeSet(*round, options);
    else
        for (const auto& roundSet : type->roundSets) addSet(*round, roundSet, options);
    transaction.commit();
    if (options != allowed)
        notices().transientWarning(
            archer == db().currentUserUUID ? tr("xdScoreCard_needsQuiver") : tr("coach_withoutNumbers"),
            3000);
    return round;
}

Ptr<XLogicRound> utilsEvent::buildNewRound(XLogicEvent& event, const Ptr<XLogicRoundType>& type,
                                           const RoundOptions& options,
                                           const std::optional<Uuid>& matchUUID) {
    // If this throws, the round selected before stays selected.
    const auto round = populateRoundTypeSets(event, type, options, matchUUID);
    sharedSettings::lastSelectedRoundUUID.set(round->uuid);
    return round;
}

/*
 * Keeps the `analysis` table, with at most one row for each shot, in step with the tree. Scored
 * shots in ends that count are written in full, and their row is erased when either condition
 * fails. Because writing an existing row leaves most columns alone, changes to an end or an event
 * have their own updates, which callers must run after such a change. Writing and recounting stop
 * while isActiveMaster() holds; the direct updates and erase() do not check it.
 */
#include "model/scoring/inside/analysisRows.h"

#include "base/time/Clock.h"
#include "data/sync/utilsCloudState.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/inside/Tree.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

namespace {

// Finds the rows through shots, which have indexes. An index on `analysis` would slow down storing an arrow.
const std::string ofEvent = " WHERE uuid IN (SELECT uuid FROM shot WHERE " + model::Tree::shotsOfEvent + ")";

// An existing row only gets the values that change when an arrow is moved.
constexpr std::string_view upsert = R"(
    INSERT INTO analysis (
        uuid, score, scoreString, distance, angle, scoringSpot, date, arrowNumber, shaftUUID, shaftDiameter,
        ownerUUID, archerUUID, equipConfigUUID, bowUUID, quiverUUID, distanceUUID, endOfSet, faceAspect,
        faceUUID, faceGroupUUID, faceCmDiameter, faceGroupScaleFactor, setUUID, roundUUID, roundTypeUUID,
        scoringStyleUUID, scoredInsideOut, eventUUID, eventType, locationUUID, isSample)
    VALUES (
        :uuid, :score, :label, :distance, :angle, :spot, :date, :arrow, :shaft, :shaftDiameter,
        :owner, :archer, :setup, 'deprecated', 'deprecated', :range, :end, :aspect,
        :face, :faceGroup, :faceDiameter, :faceScale, :set, :round, :roundType,
        :style, :insideOut, :event, :eventType, :location, :isSample)
    ON CONFLICT (uuid) DO UPDATE
        SET score=:score, scoreString=:label, distance=:distance, angle=:angle, scoringSpot=:spot, date=:date,
            arrowNumber=:arrow
        WHERE (score, scoreString, distance, angle) IS NOT (:score, :label, :distance, :angle))";

// The setup stored with the shot wins. Otherwise the archer's current one is used, and without an
// archer the result is empty.
std::optional<Uuid> setupOf(const XLogicShot& shot) {
    const auto archer = shot.equipConfigUUID ? nullptr : shot.archer();
    return archer ? archer->currentEquipConfigUUID : shot.equipConfigUUID;
}

// Shots whose face or scoring style is not on this device are left out: reports cannot use them.
void write(const XLogicShot& shot) {
    // Climbs from the shot to its event, so the shot must already hang in a complete tree.
    const auto end = shot.setEnd();
    const auto round = end->set()->round();
    const auto event = round->event();
    const auto plotted = shot.plotted();
    if (!plotted || !round->scoringStyle) return;
    const auto range = shot.getDistance();
    // A row that exists is touched only if score, label, distance or angle differ, and IS NOT
    // makes that comparison work for nulls too. A new date or spot alone changes nothing. Setup,
    // shaft, range and the other columns keep what the first insert gave them, even if the shot
    // now has other values. The date is that of the end's first placement, or now if there is
    // none, so arrows of one end normally share it.
    db().run(upsert,
             {{"uuid", shot.uuid},
              {"score", shot.score},
              {"label", shot.scoreString.value_or("")},
              {"distance", shot.distance},
              {"angle", shot.angle},
              {"spot", shot.scoringSpot},
              {"date", end->getFirstPlacementTime().value_or(Clock::epoch())},
              {"arrow", plotted->arrowNumber},
              {"shaft", shot.shaftUUID},
              {"shaftDiameter", plotted->shaftDiameter},
              {"owner", db().currentUserUUID},
              {"archer", shot.archerUUID},
              {"setup", setupOf(shot)},
              {"range", range ? range->uuid : databaseConstants::distanceUNKNOWNUUID},
              {"end", end->endOfSet},
              {"aspect", end->faceAspect},
              {"face", plotted->faceUUID},
              {"faceGroup", end->getFace()->faceGroup->uuid},
              {"faceDiameter", plotted->faceCmDiameter},
              {"faceScale", plotted->faceGroupScaleFactor},
              {"set", end->setUUID},
              {"round", round->uuid},
              {"roundType", round->roundTypeUUID},
              {"style", round->scoringStyleUUID},
              {"insideOut", round->useInsideOut},
              {"event", event->uuid},
              {"eventType", event->eventTypeEnum},
              {"location", event->locationUUID},
              {"isSample", event->isSample}},
             "Unable to execute the insert Analysis ... result code: {code}  reason: {message}");
}

}  // namespace

void analysisRows::updateAnalysisEntry(const XLogicShot& shot) {
    // Returns before both branches, so in this state rows are not erased here either.
    if (utilsCloudState::isActiveMaster()) return;
    // Losing the score and lying in an end that no longer counts have the same effect: the row
    // goes. If there was none, the DELETE matches nothing.
    const bool isListed = shot.score && shot.setEnd()->counts();
    isListed ? write(shot) : erase(shot);
}

void analysisRows::erase(const XLogicShot& shot) {
    db().run("DELETE FROM analysis WHERE uuid=:uuid", {{"uuid", shot.uuid}},
             "Unable to execute delete analysis: {code}");
}

// Adds and updates rows but removes none; shots that do not qualify are passed over.
void analysisRows::writeAll(const XLogicEvent& event) {
    if (utilsCloudState::isActiveMaster()) return;
    for (const auto& round : event.rounds())
        for (const auto& set : round->endSets())
            for (const auto& end : set->ends())
                for (const auto& shot : end->shots())
                    if (shot->score && end->counts()) write(*shot);
}

// One statement serves all arrows of the end. It is needed after a new number or aspect, because
// the upsert does not change these columns in existing rows.
void analysisRows::updateNumberAndAspect(const XLogicEnd& end) {
    db().run(
        "UPDATE analysis SET endOfSet=:number, faceAspect=:aspect "
        "WHERE uuid IN (SELECT uuid FROM shot WHERE endUUID=:end)",
        {{"number", end.endOfSet}, {"aspect", end.faceAspect}, {"end", end.uuid}});
}

// Compares the ends that have rows now with those that count now, and handles just the
// differences. If end 5 has rows but no longer counts, its scored shots go through
// updateAnalysisEntry, which erases them; if it counts again, the same call writes them back.
void analysisRows::updateCounting(const XLogicSet& match) {
    if (utilsCloudState::isActiveMaster()) return;
    const auto listed = db().all<Uuid>(
        R"(SELECT DISTINCT endUUID FROM "end" JOIN shot ON endUUID="end".uuid
           JOIN analysis ON analysis.uuid=shot.uuid WHERE "end".setUUID=:set)",
        {{"set", match.uuid}});
    for (const auto& end : match.ends()) {
        const bool isListed = std::ranges::count(listed, end->uuid) > 0;
        // An end that counts but has no scored shots is not listed either, so it gets past this
        // line, and the loop below finds nothing to do.
        if (end->counts() == isListed) continue;
        for (const auto& shot : end->shots())
            if (shot->score) updateAnalysisEntry(*shot);
    }
}

// Moving an arrow does not refresh these two columns, so a change to the event has to be carried
// over here.
void analysisRows::updateLocationAndType(const XLogicEvent& event) {
    db().run("UPDATE analysis SET eventType=:type, locationUUID=:location" + ofEvent,
             {{"type", event.eventTypeEnum}, {"location", event.locationUUID}, {"event", event.uuid}},
             "Unable to execute the update command on analysis for location and EventType ... "
             "result code: {code}  Reason: {message}");
}

// Replaces the placement times that write() stored with one date for all rows of the event.
void analysisRows::updateDate(const XLogicEvent& event) {
    db().run(
        "UPDATE analysis SET date=:date" + ofEvent, {{"date", event.date}, {"event", event.uuid}},
        "Unable to update the analysis data to the historical date of the event ... result code: {code}");
}

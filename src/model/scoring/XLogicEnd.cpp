/*
 * Holds one end of a set: its number, timer, match result and place in the round type. `attached`
 * turns stored columns into the fields that other code works with, and `writeRow` turns them back
 * before the row is written. When arrows change, `updateScoreMetrics` passes the new totals up to
 * the set and notes when the first arrow came. Face and distance come from the round end if it has
 * its own, otherwise from the set. Questions about the course of a match are answered through the
 * set.
 */
#include "model/scoring/XLogicEnd.h"

#include <nlohmann/json.hpp>

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "model/journal/XLogicMedia.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/Course.h"
#include "model/scoring/inside/analysisRows.h"
#include "model/scoring/inside/flagIn.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/scoring/shots/shownShots.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"

using namespace model;

namespace {

// Text that is not a JSON object counts as no result, without an exception. An opponent's score is
// kept from 0 to below a million, so that it fits an `int`, and loses its fraction; otherwise only
// the score is absent.
std::optional<MatchMetrics> readMatchMetrics(const std::optional<std::string>& text) {
    if (!text) return {};
    const Json object = Json::parse(*text, nullptr, false);
    if (!object.is_object()) return {};
    constexpr double beyondAnyEnd = 1e6;
    const auto score = member<double>(object, "opponentScore");
    return MatchMetrics{score >= 0 && score < beyondAnyEnd ? std::optional(int(*score)) : std::nullopt,
                        flagIn(object, "isCloser")};
}

std::optional<std::string> textOf(const std::optional<MatchMetrics>& metrics) {
    if (!metrics) return {};
    Json object = Json::object();
    if (metrics->opponentScore) object["opponentScore"] = *metrics->opponentScore;
    if (metrics->isCloser.has_value()) object["isCloser"] = *metrics->isCloser;
    return object.dump();
}

// Prefers the object that the round set already holds, so that the end shares it with the set. The
// lookup by UUID is for ends that are not found there.
Ptr<XLogicRoundEnd> findRoundEnd(const XLogicSet& set, const Uuid& uuid) {
    if (set.roundSet)
        for (const auto& roundEnd : set.roundSet->roundEnds)
            if (roundEnd->uuid == uuid) return roundEnd;
    return XLogicRoundEnd::fetchRoundEndIfExists(uuid);
}

}  // namespace

void XLogicEnd::columns(Columns& column) {
    column("setUUID", setUUID, Once);
    column("roundEndUUID", roundEndUUID_);
    column("endOfSet", endOfSet);
    column("isComplete", isComplete);
    column("faceAspect", faceAspect);
    column("matchMetrics", matchMetricsText_);
    column("timerState", storedTimerState_);
    column("startTime", startTime);
    column("deltaSeconds", deltaSeconds);
    column("firstPlacementTime", firstPlacementTime);
}

void XLogicEnd::attached() {
    if (roundEndUUID_) roundEnd = findRoundEnd(*set(), *roundEndUUID_);
    // Depends on the moment of adoption: a number of 0 is replaced by how many ends the set lists
    // just now.
    if (endOfSet == 0) endOfSet = int(set()->ends().size());
    // A new end keeps the timer state it was given; a stored one without a state gets `NA`.
    if (!isNew()) timerState = storedTimerState_.value_or(TimerState::NA);
    matchMetrics = readMatchMetrics(matchMetricsText_);
    // Remembers what the analysis rows are based on, so that `writeRow` can tell whether they need
    // an update.
    analysed_ = {endOfSet, faceAspect};
}

// The stored counterparts must be filled before the base class writes the row. A change made only
// to `roundEndUUID_`, `storedTimerState_` or `matchMetricsText_` is overwritten here if the live
// field has another value.
void XLogicEnd::writeRow() {
    if (roundEnd) roundEndUUID_ = roundEnd->uuid;
    // An unnumbered end gets its place only once it is complete.
    if (roundEnd && isComplete && endOfSet == unnumbered) endOfSet = set()->nextEndNumber();
    if (!isNew()) firstPlacementTime = getFirstPlacementTime();
    storedTimerState_ = timerState;
    matchMetricsText_ = textOf(matchMetrics);
    ScoredRecord::writeRow();
    // Compared after the row is written, so that an ordinary save leaves the analysis rows alone.
    if (const std::pair now(endOfSet, faceAspect); now != analysed_) {
        analysisRows::updateNumberAndAspect(*this);
        analysed_ = now;
    }
}

void XLogicEnd::eraseAttachments() {
    XLogicMedia::deleteMediaForObjectUUID(uuid);
}

// Closing a practice end erases the arrows that were not shot, one by one, which does not change the totals.
void XLogicEnd::partWasErased() {
    if (set()->fetchScore() != set()->totals) set()->updateScoreMetrics();
}

// Replaces the inherited climb: the end stores no totals itself, so the set does the work.
void XLogicEnd::updateScoreMetrics() {
    const auto round = set()->round();
    // Must come before the time is set below, because a missing time is what identifies the first
    // arrow.
    if (!firstPlacementTime && shotsTakenCount() > 0) round->event()->followFirstArrow(*round);
    set()->updateScoreMetrics();
    if (firstPlacementTime) return;
    firstPlacementTime = Clock::epoch();
    // `writeRow` puts the date of a historical event in place of the current time.
    writeRow();
}

Ptr<XLogicEnd> XLogicEnd::fetchEndIfExists(const std::optional<Uuid>& id) {
    const auto set = XLogicSet::fetchSetIfExists(
        db().first<Uuid>(R"(SELECT setUUID FROM "end" WHERE uuid=:uuid)", {{"uuid", id}}));
    // Looks the end up in the tree of its set instead of loading it alone, so that it has its
    // parent and siblings.
    return set ? set->findEndWithUUID(*id) : nullptr;
}

Ptr<XLogicSet> XLogicEnd::set() const {
    return parent<XLogicSet>();
}

// The result and the totals that follow from it are stored in one transaction.
void XLogicEnd::setMatchMetrics(const MatchMetrics& metrics) {
    demandUnlocked();
    Transaction transaction;
    matchMetrics = metrics;
    save();
    set()->updateScoreMetrics();  // the result may decide which ends count
    transaction.commit();
}

void XLogicEnd::setTimerStatus(TimerState state) {
    demandUnlocked();
    // A timer cancelled before it ran has no start yet, so the present moment becomes its start.
    if (state == TimerState::CANCELED && timerState == TimerState::INITIALIZED) startTime = Clock::epoch();
    if (state == TimerState::INITIALIZED) deltaSeconds = 0;
    timerState = state;
    save();
}

bool XLogicEnd::isFinalEnd() const {
    return Course::of(*set())->isOverAt(*this);
}

EndChoice XLogicEnd::choiceBefore() const {
    return isLocked() || shotsTakenCount() > 0 ? EndChoice::Nothing : Course::of(*set())->choiceAt(*this);
}

// A locked end shows only if it has shots. In an individual match, ends appear one at a time: end
// 3 stays hidden until end 2 has a result, and if the match was decided at end 4, end 5 is not
// shown.
bool XLogicEnd::isVisible() const {
    if (isLocked()) return partCount() > 0;
    if (!set()->isIndividualMatch()) return true;
    const Verdict match = set()->fetchMatchSummary();
    if (match.isDecided() && endOfSet > match.victoryEnd) return false;
    const auto before = set()->endNumbered(endOfSet - 1);
    return !before || before->matchMetrics;
}

// Outside a match, every end counts. In a match, ends after the decision do not.
bool XLogicEnd::counts() const {
    return !set()->isMatch() || !set()->fetchMatchSummary().wasOverBefore(endOfSet);
}

std::optional<int> XLogicEnd::stationNumber() const {
    return roundEnd ? roundEnd->stationNumber : std::nullopt;
}

Ptr<XLogicFace> XLogicEnd::getFace() const {
    return roundEnd && roundEnd->faceUUID ? roundEnd->getFace() : set()->getFace();
}

Ptr<XLogicDistance> XLogicEnd::getDistance() const {
    return roundEnd && roundEnd->distanceUUID ? roundEnd->distance() : set()->getDistance();
}

std::optional<std::int64_t> XLogicEnd::getFirstPlacementTime() const {
    const auto event = set()->round()->event();
    // A historical event was entered later, so its own date stands for the time of shooting.
    return event && event->isHistorical ? event->date : firstPlacementTime;
}

bool XLogicEnd::hasPhoto() const {
    return XLogicMedia::doesMediaExistForRecord(uuid);
}

Ptr<XLogicMedia> XLogicEnd::fetchMedia() const {
    return XLogicMedia::fetchNewestMediaItemForOwningObject(uuid);
}

void XLogicEnd::notifyHasPict() {
    if (const auto event = set()->round()->event()) event->updateHasPicts();
}

bool XLogicEnd::is3DStation() const {
    return roundEnd && set()->round()->roundType->is3DRound();
}

bool XLogicEnd::canSetAnimal() const {
    // `is3DStation` comes first because it ensures that there is a round end to ask.
    return is3DStation() && !isLocked() && !roundEnd->isLocked();
}

bool XLogicEnd::lacksAnimal() const {
    return canSetAnimal() && !roundEnd->animalUUID;
}

// Needs a round end, and an animal with a face and at least one aspect. The round end, this end
// and the analysis rows change in one transaction.
void XLogicEnd::setAnimal(const XLogicAnimal& animal, const Ptr<XLogicDistance>& distance) {
    demandUnlocked();
    // Arrows that are already placed belong to the present aspect.
    const bool keepsAspect =
        faceAspect && shotsTakenCount() > 0 && std::ranges::count(animal.faceAspects, *faceAspect) > 0;

    Transaction transaction;
    roundEnd->name = animal.getDisplayString();
    roundEnd->animalUUID = animal.uuid;
    roundEnd->faceUUID = animal.face->uuid;
    if (distance) roundEnd->distanceUUID = distance->uuid;
    roundEnd->save();
    // The first aspect of the animal is the default. The present one survives only if arrows were
    // shot at it and the new animal has it too.
    if (!keepsAspect) faceAspect = animal.faceAspects.front();
    save();
    // Comes after both saves, so that the entries are made anew from the new face and aspect.
    // Arrows not yet shot are left out.
    for (const XLogicShot& shot : each<XLogicShot>()) {
        if (!shot.score) continue;
        analysisRows::erase(shot);
        analysisRows::updateAnalysisEntry(shot);
    }
    transaction.commit();
}

std::string XLogicEnd::getDisplayString() const {
    const auto name = roundEnd ? roundEnd->shownName() : std::nullopt;
    // The name from the round end wins; otherwise the end is called by its number.
    return name ? *name : tr("numberedName", tr("endstring"), endOfSet);
}

std::string XLogicEnd::getDescription() const {
    const int count = getShotsPerEnd();
    const std::string shots = count == 0 ? tr("xlEnd_asManyAsYouWant") : shownShots(count);
    std::string text = tr("labelAndValue", tr("face"), displayStringOf(getFace())) + " \n";
    text += "   - " + tr("labelAndValue", tr("shooting"), shots) + "\n";
    text += "   - " + tr("labelAndValue", tr("distance"), displayStringOf(getDistance())) + "\n";
    return text + "\n\n" + tr("xlEnd_notWhatExpecting");
}

std::string XLogicEnd::getPhotoCaption() const {
    std::string text;
    if (const auto distance = getDistance())
        text += tr("labelAndValue", tr("distance"), distance->getDisplayString()) + "\n";
    if (const auto face = getFace()) text += tr("labelAndValue", tr("face"), face->getDisplayString()) + "\n";
    // Without any arrow, the caption shows the current time.
    return text + utilsDate::formatted(getFirstPlacementTime().value_or(Clock::epoch()), "%c");
}

/*
 * Keeps a shot, its measurements and the totals of its end in step. Placing, entering, measuring,
 * recalling and saving go through `replaceHit`, which checks the lock, opens a transaction, runs
 * the extra work and calls `writeRow`. That settles setup and date, stores the row, and updates
 * the score metrics of the end and the row of `analysis`. `storedHit_` is the hit as last stored:
 * it shows what has changed, and what to return to after a failure.
 */
#include "model/scoring/shots/XLogicShot.h"

#include "base/log.h"
#include "base/time/Clock.h"
#include "data/queries.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/analysisRows.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShotMetric.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"

using model::MetricValues;

namespace {

// Of two versions the later one counts, and a clock may be wrong.
std::int64_t dateOfChange(std::int64_t before) {
    constexpr std::int64_t endOfTime = 253'402'300'799;  // the last second of the year 9999
    // With a date of 1000 and a clock at 900 the result is 1001, so the change still counts as
    // later. The cap keeps the addition from overflowing.
    return std::max(Clock::epoch(), std::min(before, endOfTime) + 1);
}

}  // namespace

int XLogicShot::countShotsWithScore() {
    return getScoredShotCount();
}

void XLogicShot::columns(Columns& column) {
    column("endUUID", endUUID, Once);
    column("archerUUID", archerUUID, Once);
    column("shotInEnd", shotInEnd, Once);
    column("roundArrowUUID", roundArrowUUID, Once);
    column("score", score);
    column("scoreString", scoreString);
    column("distance", distance);
    column("angle", angle);
    column("scoringSpot", scoringSpot);
    column("clusterShotNumber", clusterShotNumber);
    column("date", date);
    column("shaftUUID", shaftUUID);
    column("arrowUUID", arrowUUID);
    column("equipConfigUUID", equipConfigUUID);
}

void XLogicShot::place(const Hit& hit, std::optional<Aspect> shown) {
    Hit placed = hit;
    // An absent spot compares as less than 0, so it too is replaced by the spot that the shot has.
    if (hit.scoringSpot <= 0) placed.scoringSpot = scoringSpot;
    replaceHit(std::move(placed), [&] {
        const auto end = setEnd();
        // The aspect belongs to the end, not to the shot. Without `shown` it stays as it is.
        if (!shown || end->faceAspect == shown) return;
        end->faceAspect = shown;
        end->save();
    });
}

void XLogicShot::enter(std::string_view label) {
    // `replaceHit` checks this too, but is not reached when the label changes nothing.
    if (db().isOpen()) demandUnlocked();
    const auto round = setEnd()->set()->round();
    const XLogicScoringStyle& style = *round->scoringStyle;
    Hit entered;
    entered.score = style.labelToScore(label);
    if (label != "-" &&
        std::ranges::count(style.possibleValuesNumbersArray(*round->roundType), entered.score) == 0)
        throw Error("No arrow scores " + std::string(label) + " in the style " + style.name);
    // "X" is kept as a label because the number alone would not tell it from another arrow of that
    // score. A cleared shot gets an empty string.
    entered.scoreString = label == "X" ? "X" : entered.score ? std::to_string(*entered.score) : "";
    entered.distance = style.scoreToDistance(entered.score, label);
    if (const auto face = setEnd()->getFace(); score && entered.score && face && face->hasRings()) {
        entered.angle = angle;  // a correction moves an arrow to another ring
        entered.scoringSpot = scoringSpot;
    }
    // An absent string and an empty one count as equal, so clearing an empty slot writes nothing.
    // Entering "9" over a 9 placed on the face keeps its exact position.
    if (entered.scoreString != scoreString.value_or("")) replaceHit(std::move(entered));
}

void XLogicShot::measure(double seconds, int stars) {
    // The hit itself stays the same; this puts the measurements and the row into one transaction.
    replaceHit(*this, [&] {
        // Counted before the metrics are created, or a new one would count itself: after two
        // measured shots this is 3, not 4.
        const int place = setEnd()->shotCountWithMetrics() + 1;
        createOrUpdateShotMetric(XEnumMetricType::DURATION_WHOLE_SHOT,
                                 {.floatMetric = std::max(0., seconds)});
        createOrUpdateShotMetric(XEnumMetricType::SHOT_QUALITY_ARCHER, {.intMetric = stars});
        setShotSequence(place);
    });
}

void XLogicShot::recallShot() {
    if (!score && !hasMetrics()) return;
    // The empty hit clears score, position and spot together.
    replaceHit({}, [this] {
        clusterShotNumber.reset();
        for (const auto& metric : shotMetrics()) metric->erase();
        // Comes after the erasing, so that it finds just the shots that still have metrics.
        setEnd()->reorderSequenceMetrics();
    });
}

void XLogicShot::save() {
    // A read-only shot is passed over without an error.
    if (!isReadOnly) replaceHit(*this);
}

void XLogicShot::replaceHit(Hit hit, const std::function<void()>& alongWithIt) {
    if (!db().isOpen()) return logit("Attempting to save shot on a closed Database ... returning");
    const auto alive = held(*this);
    // The setup is not part of `Hit`, and `writeRow` may change it, so it is kept separately for
    // the way back.
    const auto setup = equipConfigUUID;
    Hit& own = *this;
    try {
        demandUnlocked();
        own = std::move(hit);
        Transaction transaction;
        // Runs with the new hit already in place, and inside the transaction, so that its changes
        // stand or fall with the row.
        if (alongWithIt) alongWithIt();
        writeRow();
        transaction.commit();
    } catch (...) {
        own = storedHit_;
        equipConfigUUID = setup;
        throw;
    }
    // Not before the commit, since `writeRow` compares the new hit with the stored one.
    storedHit_ = own;
}

void XLogicShot::writeRow() {
    const bool wasNew = isNew();
    // Forgetting the setup lets the next entry take the one that the archer has by then. This must
    // precede the new `date`, because `isJustEntered` reads the old one.
    if (!score && storedHit_.score && isJustEntered()) equipConfigUUID.reset();
    if (const auto shooter = score && !equipConfigUUID ? archer() : nullptr)
        equipConfigUUID = shooter->currentEquipConfigUUID;
    // An empty slot is dated to the start of its end, so that a shot from another device counts as
    // the later version.
    date = wasNew && !score ? setEnd()->startTime : dateOfChange(date);
    ScoredRecord::writeRow();
    if (scoreString != storedHit_.scoreString || score != storedHit_.score) setEnd()->updateScoreMetrics();
    if (!wasNew) analysisRows::updateAnalysisEntry(*this);
}

// Who forgot to change the setup can take an arrow back and enter it anew. A correction does not count: the
// first arrow of the end tells when it was shot. The ends of a past event have its date, but places for their
// arrows were only made when they were opened.
bool XLogicShot::isJustEntered() const {
    constexpr std::int64_t halfADay = 12 * 3600;
    const auto end = setEnd();
    const auto entered =
        end->set()->round()->event()->isHistorical
            ? db().first<std::int64_t>("SELECT created_at FROM shot WHERE uuid=:uuid", {{"uuid", uuid}})
            : end->firstPlacementTime;
    // The earlier of the two times counts. With a first arrow at 1000 and a last change at 5000,
    // the answer is yes up to 44,199 and no from 44,200. Without a time of entry it is no.
    return entered && Clock::epoch() - std::min(*entered, date) < halfADay;
}

void XLogicShot::eraseAttachments() {
    analysisRows::erase(*this);
}

std::optional<PlottedShot> XLogicShot::plotted() const {
    const auto end = setEnd();
    const auto face = end->getFace();
    if (!face) return {};
    PlottedShot shot;
    // Copies the fields of the hit and leaves the rest of the shot behind.
    static_cast<Hit&>(shot) = *this;
    shot.uuid = uuid;
    shot.endOfSet = end->endOfSet;
    if (const auto numbered = arrow()) shot.arrowNumber = numbered->number;
    shot.shaftDiameter = shaft()->diameter;
    shot.faceUUID = face->uuid;
    shot.faceCmDiameter = face->cmDiameter;
    shot.faceGroupScaleFactor = face->faceGroupScaleFactor;
    shot.faceAspect = end->faceAspect;
    return shot;
}

Ptr<XLogicEnd> XLogicShot::setEnd() const {
    return parent<XLogicEnd>();
}

Ptr<XLogicShaft> XLogicShot::shaft() const {
    return XLogicShaft::fetchShaft(shaftUUID);
}

Ptr<XLogicUser> XLogicShot::archer() const {
    return XLogicUser::fetchIfExists(archerUUID);
}

Ptr<XLogicArrow> XLogicShot::arrow() const {
    return fetch<XLogicArrow>(arrowUUID);
}

Ptr<XLogicQuiver> XLogicShot::quiver() const {
    const auto setup = fetch<XLogicEquipConfig>(equipConfigUUID);
    return setup ? setup->quiver() : nullptr;
}

Ptr<XLogicDistance> XLogicShot::getDistance() const {
    const auto end = setEnd();
    // The distance of the shot's own stake goes before that of the end. A stake without one falls
    // through to the end.
    if (end->roundEnd)
        for (const auto& stake : end->roundEnd->roundArrows)
            if (stake->uuid == roundArrowUUID && !stake->distanceUUID.isEmpty()) return stake->distance();
    return end->getDistance();
}

std::vector<Ptr<XLogicShotMetric>> XLogicShot::shotMetrics() const {
    return parts<XLogicShotMetric>();
}

Ptr<XLogicShotMetric> XLogicShot::metric(XEnumMetricType type) const {
    return firstPart<XLogicShotMetric>([type](auto& metric) { return metric.metricTypeEnum == type; });
}

void XLogicShot::createOrUpdateShotMetric(XEnumMetricType type, const MetricValues& values) {
    if (db().isOpen()) demandUnlocked();
    auto measured = metric(type);
    // A metric of this type is used again if there is one, so measuring anew does not add a
    // second.
    if (!measured) {
        measured = std::make_shared<XLogicShotMetric>();
        measured->shotUUID = uuid;
        measured->metricTypeEnum = type;
        adopt(measured);
    }
    // Replaces both values: passing just `intMetric` clears `floatMetric`.
    static_cast<MetricValues&>(*measured) = values;
    measured->save();
}

std::optional<int> XLogicShot::getShotSequence() const {
    const auto sequence = metric(XEnumMetricType::SEQUENCE_OF_SHOT);
    return sequence ? sequence->intMetric : std::nullopt;
}

void XLogicShot::setShotSequence(int place) {
    createOrUpdateShotMetric(XEnumMetricType::SEQUENCE_OF_SHOT, {.intMetric = place});
}

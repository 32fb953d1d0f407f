/*
 * Loads and saves one set of ends and answers questions about its score, completeness, statistics
 * and layout. On loading, attached() settles the entry type and the round set; on saving,
 * writeRow() puts the entry type back into its column and keeps the layout in the settings. Scores
 * and completeness are worked out from the ends, while scoring style, round type and match rule
 * come from the parent round, so a set needs its round before it can answer. The layout functions
 * combine the set's own fields with those of its roundSet, if there is one.
 */
#include "model/scoring/XLogicSet.h"

#include "base/text/shownNumber.h"
#include "base/time/utilsDate.h"
#include "data/settings/keys.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/analysisRows.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

using namespace model;

namespace {

// Keeps what the end could have brought but drops what was shot. A present xCount becomes 0
// instead of none, so the sum still knows that X is counted.
Totals asUnshot(const Totals& end) {
    return {.maxScore = end.maxScore,
            .maxShots = end.maxShots,
            .xCount = end.xCount ? std::optional(0) : std::nullopt};
}

// 45 gives only the seconds, 120 only the minutes, and 150 gives 2 minutes followed by "30 " and
// the word for seconds.
std::string durationText(int total) {
    const int minutes = total / 60, seconds = total % 60;
    const std::string secondsText = std::to_string(seconds) + " " + tr("seconds");
    if (minutes == 0) return secondsText;
    return shownCount(minutes, tr("minute"), tr("minutes")) + (seconds == 0 ? "" : " " + secondsText);
}

}  // namespace

// Goes through the round, so that the set is found among the round's own sets. *id is read only
// after a row with that uuid has led to a round.
Ptr<XLogicSet> XLogicSet::fetchSetIfExists(const std::optional<Uuid>& id) {
    const auto round = XLogicRound::fetchRoundIfExists(
        db().first<Uuid>("SELECT roundUUID FROM endSet WHERE uuid=:uuid", {{"uuid", id}}));
    return round ? round->findEndSetWithUUID(*id) : nullptr;
}

void XLogicSet::columns(Columns& column) {
    column("roundUUID", roundUUID, Once);
    column("roundSetUUID", roundSetUUID_, Once);
    column("setInRound", setInRound, Once);
    column("name", name);
    column("date", date);
    column("distanceUUID", distanceUUID);
    column("faceUUID", faceUUID);
    column("endsInSet", endsInSet);
    column("shotsPerEnd", shotsPerEnd);
    column("secondsPerEnd", secondsPerEnd);
    column("timerEnabled", timerEnabled);
    column("numberedArrows", numberedArrows);
    column("shotMetrics", shotMetrics);
    column("entryType", storedEntryType_);
}

void XLogicSet::attached() {
    // An entry type that could not be read leaves the stored value empty, and entryTypeEnum then
    // keeps the value it has.
    entryTypeEnum = storedEntryType_.value_or(entryTypeEnum);
    if (!secondsPerEnd) timerEnabled = false;  // an upgrade turned it on for sets without a time limit
    // A roundSet that was given beforehand wins over the stored id. With neither of them there is
    // nothing to look up.
    if (roundSet) roundSetUUID_ = roundSet->uuid;
    if (roundSet || !roundSetUUID_) return;
    const auto& ofType = round()->roundType->roundSets;
    const auto found = std::ranges::find(ofType, roundSetUUID_, &XLogicRoundSet::uuid);
    // The round type's own object is preferred; the lookup by id serves only if the type does not
    // list that round set.
    roundSet = found == ofType.end() ? XLogicRoundSet::fetchRoundSetIfExists(roundSetUUID_) : *found;
}

void XLogicSet::writeRow() {
    // The column is bound to storedEntryType_, so the copy must come before the base class writes,
    // or a changed entry type would not reach the row.
    storedEntryType_ = entryTypeEnum;
    TotalledRecord::writeRow();
    rememberLayout();
}

// The next new round begins with the layout of the set that was scored last.
void XLogicSet::rememberLayout() const {
    if (XLogicDistance::fetchDistanceIfExists(distanceUUID)) keys::lastDistanceUUID.set(*distanceUUID);
    const auto face = XLogicFace::fetchFaceIfExists(faceUUID);
    // A face from another group than the round's must not become the default of either group.
    if (face && face->faceGroup == round()->faceGroup) face->faceGroup->setDefaultFace(*face);
    if (endsInSet) keys::lastEndsInSet.set(*endsInSet);
    // Comparing an empty optional with 0 gives false, so both "none" and 0 leave the last setting
    // as it was.
    if (shotsPerEnd > 0) keys::lastArrowsPerEnd.set(*shotsPerEnd);
    if (secondsPerEnd) keys::lastSecondsPerEnd.set(*secondsPerEnd);
}

Ptr<XLogicRound> XLogicSet::round() const {
    return parent<XLogicRound>();
}

std::optional<std::string> XLogicSet::whyLocked() const {
    const auto above = round();
    // The first reason found is the one shown: the round's, then the set's own, then a missing
    // scoring style.
    if (auto reason = above->whyLocked()) return reason;
    if (XLogicSyncable::isLocked()) return tr("xlSet_notOwned");
    if (!above->scoringStyle) return tr("xlSet_unknownStyle");
    return {};
}

// The result of a match decides which ends count, for the totals and for the reports.
void XLogicSet::updateFromParts() {
    TotalledRecord::updateFromParts();
    if (isMatch()) analysisRows::updateCounting(*this);
}

// If the scoring style is not on this device, the stored totals are used.
Totals XLogicSet::fetchScore() const {
    if (!round()->scoringStyle) return totals;
    const MatchRule* match = matchRule(round()->roundType->matchTypeEnum);
    Totals sum;
    for (const XLogicEnd& end : each<XLogicEnd>()) {
        // The shoot-off adds neither points nor maximum. Any other end that does not count still
        // adds its maximum: ends of 28, 27 and an uncounted 25, each out of 30, sum to 55 of 90.
        if (match && match->isIndividual && end.endOfSet == match->shootOffEnd) continue;
        sum += end.counts() ? end.fetchScore() : asUnshot(end.fetchScore());
    }
    return sum;
}

SetStatistics XLogicSet::fetchStatistics() const {
    std::vector<ArrowValue> arrows;
    // Ends that do not count are left out altogether here, while fetchScore() still takes their
    // maximum.
    for (const XLogicEnd& end : each<XLogicEnd>() | std::views::filter(&XLogicEnd::counts))
        std::ranges::move(end.arrowValues(), std::back_inserter(arrows));
    const auto style = round()->scoringStyle;
    // Without a style no possible values are known, and the stored totals tell whether X is
    // counted.
    if (!style) return statisticsOf(arrows, {}, totals.xCount.has_value());
    return statisticsOf(arrows, style->possibleValuesNumbersArray(*round()->roundType),
                        style->fetchCanScoreX());
}

int XLogicSet::shotsTakenCount() const {
    int count = 0;
    for (const XLogicEnd& end : each<XLogicEnd>()) count += end.shotsTakenCount();
    return count;
}

int XLogicSet::shotsTakenViaScoreCard() const {
    int count = 0;
    for (const XLogicEnd& end : each<XLogicEnd>()) count += end.shotsTakenViaScoreCard();
    return count;
}

bool XLogicSet::isComplete() const {
    if (isMatch() && isMatchComplete()) return true;
    // In a practice session with arrows up to end 3, an added end 4 lies beyond lastEndOfResult()
    // and cannot keep the set open. An individual match is complete only once it is decided,
    // however many ends are closed.
    const auto isDone = [this](auto& end) { return end.isComplete || end.endOfSet > lastEndOfResult(); };
    return !isIndividualMatch() && std::ranges::all_of(each<XLogicEnd>(), isDone);
}

void XLogicSet::markEndsCompleteIfPossible() {
    if (isIndividualMatch() || isLocked()) return;
    Transaction transaction;
    for (XLogicEnd& end : each<XLogicEnd>())
        if (end.haveArrowsBeenShot()) end.setIsComplete(true);
    transaction.commit();
}

bool XLogicSet::hasPicts() const {
    // The table name is quoted because END is an SQL keyword. One matching row is enough, so only
    // its presence is tested.
    return db()
        .first<int>(
            R"(SELECT 1 FROM media WHERE owningRecordUUID IN (SELECT uuid FROM "end" WHERE setUUID=:set))",
            {{"set", uuid}})
        .has_value();
}

bool XLogicSet::canShowFace() const {
    return std::ranges::any_of(each<XLogicEnd>(), &XLogicEnd::canShowFace);
}

std::vector<PlottedShot> XLogicSet::getShotArrows() const {
    std::vector<PlottedShot> scored;
    for (const XLogicEnd& end : each<XLogicEnd>() | std::views::filter(&XLogicEnd::counts))
        for (const auto& shot : end.shots())
            if (const auto plotted = shot->plotted(); plotted && shot->score) scored.push_back(*plotted);
    return scored;
}

Ptr<XLogicFace> XLogicSet::getFace() const {
    // The set's own face comes first and the round set's is the fallback; getDistance() does it
    // the other way round.
    return faceUUID || !roundSet ? XLogicFace::fetchFaceIfExists(faceUUID) : roundSet->face();
}

Ptr<XLogicDistance> XLogicSet::getDistance() const {
    return XLogicDistance::fetchDistanceIfExists(roundSet && roundSet->distanceUUID ? roundSet->distanceUUID
                                                                                    : distanceUUID);
}

int XLogicSet::getEndsInSet() const {
    return endsInSet.value_or(partCount());
}

int XLogicSet::maxShotsPerEnd() const {
    if (shotsPerEnd > 0) return *shotsPerEnd;
    // Starts at 1, so a set without arrows still gets one column. Ends with 3, 5 and 4 arrows give
    // 5.
    int most = 1;
    for (const XLogicEnd& end : each<XLogicEnd>()) most = std::max(most, end.shotsTakenCount());
    return most;
}

int XLogicSet::displayColumnCount(std::optional<int> quiverMax) const {
    // With numbered arrows and a quiver of 12 there are 12 columns, even if only 3 are shot per
    // end.
    return numberedArrows && quiverMax ? *quiverMax : maxShotsPerEnd();
}

std::string XLogicSet::getDisplayString() const {
    const std::string layout = layoutString();
    // The count includes this set itself, so 1 means that no other set has the same layout.
    const bool isOnlyOne = std::ranges::count(round()->endSets(), layout, &XLogicSet::layoutString) <= 1;
    return isOnlyOne ? layout : tr("xlSet_ofSeveral", layout, setInRound);
}

std::string XLogicSet::layoutString() const {
    return roundSet ? roundSet->getDisplayString(shotsPerEnd, getFace())
                    : displayStringOf(getDistance()) + " :: " + displayStringOf(getFace());
}

std::string XLogicSet::getShotsPerEnd() const {
    if (shotsPerEnd) return std::to_string(*shotsPerEnd);
    return roundSet ? roundSet->getShotsPerEndString() : tr("variable");
}

std::string XLogicSet::getDistanceString() const {
    // An own distanceUUID is enough to avoid the "variable" text, even if its record is not found.
    return distanceUUID || getDistance() ? displayStringOf(getDistance()) : tr("xlSet_variableDistances");
}

std::string XLogicSet::fetchFaceDisplayString() const {
    return faceUUID || getFace() ? displayStringOf(getFace()) : tr("xlSet_variedFaces");
}

std::string XLogicSet::secondsPerEndDisplayString() const {
    if (!timerEnabled || !secondsPerEnd) return tr("untimed");
    return durationText(*secondsPerEnd) + "/" + tr("endstring");
}

std::string XLogicSet::getDateString() const {
    return utilsDate::formatted(date, utilsDate::dayPattern);
}

std::string XLogicSet::getTimeString() const {
    return utilsDate::formatted(date, "%H:%M");
}

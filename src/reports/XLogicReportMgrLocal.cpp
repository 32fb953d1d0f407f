/*
 * Answers the questions about shots, rounds and reports from the device's own database. Counts per
 * face group and per round type each come from SQL run within the call, and their results go to
 * the answer's handler before the method returns. The three questions about the shots of one
 * report go through inSteps instead, with one function that makes the reader and one that hands
 * over its result. These functions hold their own copies of what they need, as the work can
 * outlast the call. Counts and change lists carry a number from stampOf.
 */
#include "reports/XLogicReportMgrLocal.h"

#include <algorithm>

#include "data/constants/databaseConstants.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicRound.h"
#include "reports/inside/counting.h"
#include "reports/inside/series.h"

using namespace reports;

namespace {

// A value that differs after each change. A deletion leaves no date, but there are fewer rows.
std::int64_t stampOf(std::int64_t latestChange, int count) {
    // The count fills the last six digits: latest change 5 with 12 rows gives 5000012, and with
    // one older row deleted 5000011. The product fits into 64 bits up to a latestChange of about
    // 9.2 trillion.
    return latestChange * 1'000'000 + count;
}

using CountsAnswer = Answer<ReportCounts, std::optional<ConstraintSpace>>;

// The report must already be owned by a shared pointer, or shared_from_this throws. The cast leads
// back to the report's own class.
Ptr<const XLogicReport> keptAlive(const XLogicReport& report) {
    return std::static_pointer_cast<const XLogicReport>(report.shared_from_this());
}

}  // namespace

// While a device is in an account, its table `analysis` is empty.
const char* XLogicReportMgrLocal::whyNot() const {
    return utilsCloudState::isActiveMaster() ? "cloud_notSetUp" : nullptr;
}

// The condition, which holds for every row, is that of the index `faceGroupCountIndex`. The query reads only
// this index, as it has all needed columns.
void XLogicReportMgrLocal::fetchFaceGroupCounts(const Uuid&, Answer<FaceGroupCounts> answer) {
    FaceGroupCounts counts;
    // count(arrowNumber) passes over NULL, so rows with the arrow numbers 1, NULL and 4 give 3
    // shots, 2 of them numbered. The CAST makes max compare numbers, also where a date is stored
    // as text.
    Query row(R"(SELECT faceGroupUUID, count(*), count(arrowNumber), max(CAST(updated_at AS INTEGER))
                 FROM analysis WHERE faceGroupUUID<>'' GROUP BY faceGroupUUID)");
    Uuid group;
    int shots = 0, numbered = 0;
    std::int64_t latestChange = 0;
    while (row.next(group, shots, numbered, latestChange))
        counts[group] = {shots, numbered, stampOf(latestChange, shots)};
    answer.ok(counts);
}

// Looks each group up in the index instead of reading all of it. The latest change and the number of rows are
// those of the whole table.
void XLogicReportMgrLocal::fetchFaceGroupChanges(const Uuid&, Answer<LatestChanges> answer) {
    // A change in one group gives all groups a new stamp. The number can differ from that in
    // fetchFaceGroupCounts, which covers the rows of one group.
    const std::int64_t stamp =
        stampOf(db().first<std::int64_t>("SELECT max(updated_at) FROM analysis").value_or(0),
                db().first<int>("SELECT count(*) FROM analysis").value_or(0));
    LatestChanges changes;
    // Begins with the smallest group and then asks for the smallest one above the last. Rows of
    // the groups A, A, B yield A, B and NULL; the NULL ends the recursion and is filtered out at
    // the end.
    for (const Uuid& group : db().all<Uuid>(R"(
            WITH RECURSIVE shotOn(faceGroup) AS (
                SELECT min(faceGroupUUID) FROM analysis
                UNION ALL
                SELECT (SELECT min(faceGroupUUID) FROM analysis WHERE faceGroupUUID>faceGroup)
                FROM shotOn WHERE faceGroup IS NOT NULL)
            SELECT faceGroup FROM shotOn WHERE faceGroup IS NOT NULL)"))
        changes[group] = stamp;
    answer.ok(changes);
}

void XLogicReportMgrLocal::fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts> answer) {
    RoundTypeCounts counts;
    // The inner max compares two values of one row, so a change to the event counts like one to
    // its round; the outer max runs over the group. Unfinished rounds do not count, nor do those
    // whose round type has no row.
    Query row(R"(
        SELECT roundTypeUUID, scoringStyleUUID, count(*),
               max(max(CAST(round.updated_at AS INTEGER), CAST(event.updated_at AS INTEGER)))
        FROM round JOIN event ON event.uuid=eventUUID JOIN roundType ON roundType.uuid=roundTypeUUID
        WHERE event.archerUUID=:archer AND round.maxShots=round.shotsTaken
            AND roundTypeUUID<>:practiceSession AND scoringStyleUUID IS NOT NULL
        GROUP BY roundTypeUUID, scoringStyleUUID)",
              {{"archer", archer}, {"practiceSession", databaseConstants::genericRoundTypeUUID}});
    Uuid type, style;
    int rounds = 0;
    std::int64_t latestChange = 0;
    while (row.next(type, style, rounds, latestChange)) {
        // There is a row for each pair of type and style, so a type can come up repeatedly: 3
        // rounds in one style and 2 in another make a roundCount of 5.
        RoundTypeCount& count = counts[type];
        count.byStyles.push_back({style, rounds});
        count.roundCount += rounds;
        count.maxUpdate = std::max(count.maxUpdate, latestChange);
    }
    // The stamp needs the full count, so it is built after the loop. Until then maxUpdate holds a
    // plain date that can be compared with the next row's.
    for (auto& [type, count] : counts) count.maxUpdate = stampOf(count.maxUpdate, count.roundCount);
    answer.ok(counts);
}

void XLogicReportMgrLocal::fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport& report,
                                                      Answer<RoundTypeStatistics> answer) {
    answer.ok(statisticsOf(archer, report));
}

void XLogicReportMgrLocal::updateReportCounts(const Uuid&, const XLogicReport& report, CountsAnswer answer) {
    // result() is a tuple, which std::apply spreads over the two parameters of ok: the counts and
    // the optional constraint space.
    inSteps<ShotCounting>(
        *answer.owner, [report = keptAlive(report)] { return std::make_shared<ShotCounting>(*report); },
        [answer](ShotCounting& shots) { std::apply(answer.ok, shots.result()); });
}

void XLogicReportMgrLocal::fetchShotData(const Uuid& archer, const XLogicReport& report,
                                         Answer<Ptr<const ReportShots>> answer) {
    // The archer is captured by value, since a reference could dangle by the time the reader is
    // made.
    inSteps<PlotReading>(
        *answer.owner,
        [archer, report = keptAlive(report)] { return std::make_shared<PlotReading>(archer, *report); },
        [answer](PlotReading& read) { answer.ok(std::make_shared<const ReportShots>(read.shots())); });
}

void XLogicReportMgrLocal::fetchReportDigest(const Uuid& archer, const XLogicReport& report,
                                             Answer<Ptr<const ReportDigest>> answer) {
    inSteps<BarReading>(
        *answer.owner,
        [archer, report = keptAlive(report)] { return std::make_shared<BarReading>(archer, *report); },
        [answer](BarReading& read) { answer.ok(std::make_shared<const ReportDigest>(read.digest())); });
}

void XLogicReportMgrLocal::fetchRoundDetails(const Uuid& uuid, Answer<Ptr<XLogicRound>> answer) {
    // A round that does not exist is reported as failed, so one of the two handlers is called in
    // either case.
    const auto round = XLogicRound::fetchRoundIfExists(uuid);
    round ? answer.ok(round) : answer.failed();
}

#include "reports/XLogicReportMgrLocal.h"

#include <algorithm>

#include "data/constants/databaseConstants.h"
#include "model/scoring/XLogicRound.h"
#include "reports/graphs/digestOf.h"
#include "reports/inside/counting.h"
#include "reports/inside/series.h"

using namespace reports;

namespace {

// Rows that are gone leave no date: their number tells of them.
std::int64_t stampOf(std::int64_t latestChange, int count) {
    return latestChange * 1'000'000 + count;
}

using CountsAnswer = Answer<ReportCounts, std::optional<ConstraintSpace>>;

void goOnCounting(const Ptr<ShotCounting>& shots, const CountsAnswer& answer) {
    if (shots->goOn())
        answer.owner->afterOpen(0, [=] { goOnCounting(shots, answer); });
    else
        std::apply(answer.ok, shots->result());
}

}  // namespace

void XLogicReportMgrLocal::fetchFaceGroupCounts(const Uuid&, Answer<FaceGroupCounts> answer) {
    FaceGroupCounts counts;
    for (Query row("SELECT faceGroupUUID, count(*), count(arrowNumber), max(updated_at) FROM analysis "
                   "GROUP BY faceGroupUUID");
         row.next();)
        if (const auto group = Uuid::parse(row[0].text)) {
            const int shots = row[1].as<int>();
            counts[*group] = {shots, row[2].as<int>(), stampOf(row[3].as<std::int64_t>(), shots)};
        }
    answer.ok(counts);
}

void XLogicReportMgrLocal::fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts> answer) {
    RoundTypeCounts counts;
    for (Query row(R"(
             SELECT roundTypeUUID, scoringStyleUUID, count(*), max(max(round.updated_at, event.updated_at))
             FROM round JOIN event ON event.uuid=eventUUID JOIN roundType ON roundType.uuid=roundTypeUUID
             WHERE event.archerUUID=:archer AND round.maxShots=round.shotsTaken
                 AND roundTypeUUID<>:practiceSession AND scoringStyleUUID IS NOT NULL
             GROUP BY roundTypeUUID, scoringStyleUUID)",
                   {{"archer", archer}, {"practiceSession", databaseConstants::genericRoundTypeUUID}});
         row.next();) {
        RoundTypeCount& count = counts[row[0].as<Uuid>()];
        count.byStyles.push_back({row[1].as<Uuid>(), row[2].as<int>()});
        count.roundCount += count.byStyles.back().roundCount;
        count.maxUpdate = std::max(count.maxUpdate, row[3].as<std::int64_t>());
    }
    for (auto& [type, count] : counts) count.maxUpdate = stampOf(count.maxUpdate, count.roundCount);
    answer.ok(counts);
}

void XLogicReportMgrLocal::fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport& report,
                                                      Answer<RoundTypeStatistics> answer) {
    answer.ok(statisticsOf(archer, report));
}

void XLogicReportMgrLocal::updateReportCounts(const Uuid&, const XLogicReport& report, CountsAnswer answer) {
    goOnCounting(std::make_shared<ShotCounting>(report), answer);
}

void XLogicReportMgrLocal::fetchShotData(const Uuid& archer, const XLogicReport& report,
                                         Answer<Ptr<const ReportShots>> answer) {
    answer.ok(std::make_shared<const ReportShots>(shotsOf(archer, report)));
}

void XLogicReportMgrLocal::fetchReportDigest(const Uuid& archer, const XLogicReport& report,
                                             Answer<Ptr<const ReportDigest>> answer) {
    const ReportDigest digest = digestOf(report.getAnalysisType(), shotsOf(archer, report));
    answer.ok(std::make_shared<const ReportDigest>(digest));
}

void XLogicReportMgrLocal::fetchRoundDetails(const Uuid& uuid, Answer<Ptr<XLogicRound>> answer) {
    const auto round = XLogicRound::fetchRoundIfExists(uuid);
    round ? answer.ok(round) : answer.failed();
}

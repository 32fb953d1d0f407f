#include "reports/XLogicReportMgrLocal.h"

#include <algorithm>

#include "data/constants/databaseConstants.h"
#include "data/sync/utilsCloudState.h"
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

// Its condition holds for every row. It leads to the index that holds all that is asked for here, and keeps
// the other questions from that: they want the shots as they were written.
// A device that is in an account keeps no rows to count until it leaves.
const char* XLogicReportMgrLocal::whyNot() const {
    return utilsCloudState::isActiveMaster() ? "cloud_notSetUp" : nullptr;
}

void XLogicReportMgrLocal::fetchFaceGroupCounts(const Uuid&, Answer<FaceGroupCounts> answer) {
    FaceGroupCounts counts;
    Query row(R"(SELECT faceGroupUUID, count(*), count(arrowNumber), max(CAST(updated_at AS INTEGER))
                 FROM analysis WHERE faceGroupUUID<>'' GROUP BY faceGroupUUID)");
    Uuid group;
    int shots = 0, numbered = 0;
    std::int64_t latestChange = 0;
    while (row.next(group, shots, numbered, latestChange))
        counts[group] = {shots, numbered, stampOf(latestChange, shots)};
    answer.ok(counts);
}

void XLogicReportMgrLocal::fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts> answer) {
    RoundTypeCounts counts;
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
        RoundTypeCount& count = counts[type];
        count.byStyles.push_back({style, rounds});
        count.roundCount += rounds;
        count.maxUpdate = std::max(count.maxUpdate, latestChange);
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

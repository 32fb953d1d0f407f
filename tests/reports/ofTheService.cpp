#include <gmock/gmock.h>

#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "model/targets/XLogicFaceGroup.h"
#include "support/ReportingDevice.h"
#include "support/samples/season.h"

using namespace reports;

namespace {

// Turns an answer that comes through a callback into a returned tuple. The callback must run
// before question returns, because the scope ends with this function; without it the tuple keeps
// its default values.
template <class... Results>
std::tuple<Results...> answerOf(const auto& question) {
    Scope scope;
    std::tuple<Results...> answer;
    question(Answer<Results...>{scope, {.ok = [&](const Results&... came) { answer = {came...}; }}});
    return answer;
}

std::string text(const Uuid& uuid) {
    return std::string(uuid.text());
}

Json inOrder(Json counts) {  // items are listed in the order of the first shots
    // Only the lists directly inside the object are sorted. Both sides of a comparison have to
    // pass through here.
    for (Json& list : counts)
        if (list.is_array()) std::ranges::sort(list.get_ref<Json::array_t&>());
    return counts;
}

// All rows of the open database, as in a first synchronisation.
void upload(standIn::Service& service) {
    // The table name is quoted in the query because one such as "end" is also a keyword of SQL.
    for (const data::SyncedTable& table : tablesToSync())
        for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM \"" + std::string(table.tableName) + '"')) {
            standIn::Record& record = service.tables[std::string(table.tableName)][text(uuid)];
            record.columns = data::uploadRow(table.tableName, uuid, data::WithFiles::FirstTime);
            record.readers = {text(db().currentUserUUID)};
            // The clock counts in seconds, the records in milliseconds.
            record.createdAt = record.updatedAt = Clock::epoch() * 1000;
        }
}

}  // namespace

TEST(ReportsOfTheService, AreThoseOfADevice) {
    standIn::Service service;
    Json expected;
    std::string archer, group, type;
    Json options, roundOptions, ofTheServiceAlone;
    std::int64_t now = 0;
    {
        // The database lasts only as long as this block, so whatever is needed later is kept
        // outside as text or Json.
        const DatabaseRun phone;
        purgeSampleData();
        const Season season;
        season.measure();
        upload(service);
        // The limit of 180 days depends on the current time, so the service must be given the same
        // moment.
        now = Clock::epoch() * 1000;

        const Uuid me = db().currentUserUUID;
        const auto report =
            XLogicReport::about(*XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), me);
        report->setLimitData({.id = "past180Days"});
        const auto rounds = XLogicReport::about(*season.rounds[0]->roundType, me);
        archer = text(me), group = text(*report->faceGroupUUID), type = text(*rounds->roundTypeUUID);
        options = report->options(), roundOptions = rounds->options();
        for (const AnalysisType& analysis : analysisTypes()) {
            // The device cannot compute these itself, so there is nothing to compare and the test
            // later asks only that bars come back.
            if (!analysis.needs.isCloudOnly) continue;
            const auto asked =
                XLogicReport::about(*XLogicFaceGroup::fetchFaceGroup(*report->faceGroupUUID), me);
            asked->setAnalysisType(analysis);
            ofTheServiceAlone.push_back(asked->options());
        }

        XLogicReportMgrLocal manager;
        const auto [counts, space] = answerOf<ReportCounts, std::optional<ConstraintSpace>>(
            [&](auto to) { manager.updateReportCounts(me, *report, to); });
        const auto [digest] =
            answerOf<Ptr<const ReportDigest>>([&](auto to) { manager.fetchReportDigest(me, *report, to); });
        const auto [statistics] = answerOf<RoundTypeStatistics>(
            [&](auto to) { manager.fetchReportRoundTypeCounts(me, *rounds, to); });
        // The checks below rely on this order: counts, constraint space, digest, statistics.
        expected = {toJson(counts), toJson(*space), toJson(*digest), toJson(statistics)};
    }

    ReportingDevice device;
    const auto ask = [&](const char* request, const std::vector<std::string>& about, const Json& with) {
        return device.answer(service, request, about, with, now);
    };
    const Json counts = ask("fetchReportFaceGroupCounts", {archer, group}, options);
    EXPECT_GT(counts["counts"]["shotCount"]["totalShots"], 0);
    EXPECT_EQ(inOrder(counts["counts"]), inOrder(expected[0]));
    EXPECT_EQ(inOrder(counts["constraintSpace"]), inOrder(expected[1]));
    // Compared without sorting, since the order of the bars matters.
    EXPECT_EQ(ask("fetchReportDigest", {archer, group, "FACEGROUP"}, options), expected[2]);
    EXPECT_EQ(ask("fetchReportRoundTypeCounts", {archer, type}, roundOptions)["countMap"], expected[3]);
    EXPECT_EQ(ofTheServiceAlone.size(), 8);
    for (const Json& asked : ofTheServiceAlone) {
        const Json digest = ask("fetchReportDigest", {archer, group, "FACEGROUP"}, asked);
        EXPECT_GT(digest["shotCount1"], 0) << asked;
        EXPECT_GT(digest["histoData1"].size(), 1) << asked;
    }
}

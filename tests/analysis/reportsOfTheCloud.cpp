#include "app/routes/analysis.h"
#include "app/routes/menu.h"
#include "base/time/utilsDate.h"
#include "cloud/utilsCloudReport.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "reports/cloud/XLogicReportMgrCloud.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/samples/madeUpDigest.h"
#include "support/shooting.h"

using namespace reports;

namespace {

struct ReportsOfTheCloud : testing::Test, Connected<OnScreen> {
    // The answer of the manager; none: it has failed.
    template <class... Results>
    std::optional<std::tuple<Results...>> ask(auto question) {
        // The callbacks write to this local variable and to failures, so the answer has to arrive
        // within the 100 that are advanced below.
        std::optional<std::tuple<Results...>> came;
        failures = 0;
        question(Answer<Results...>{scope,
                                    {.ok = [&](const Results&... results) { came.emplace(results...); },
                                     .failed = [this] { ++failures; }}});
        advance(100);
        // Exactly one of the two callbacks must have run: an answer goes with no failure, and no
        // answer with exactly one. Silence and a failure told twice both fail here.
        EXPECT_EQ(failures, came ? 0 : 1);
        return came;
    }
    // Builds the key under which the service finds an answer: the request, archer and focus joined
    // by slashes, then the type if there is one. The digest of a face group is at
    // "fetchReportDigest/archer/focus/FACEGROUP", while its counts go without the last part.
    std::string with(const char* request, const Uuid& focus, const char* type = nullptr) const {
        return std::string(request) + '/' + std::string(archer.text()) + '/' + std::string(focus.text()) +
               (type ? '/' + std::string(type) : "");
    }
    // Requests without a body are skipped, since an empty string can't be parsed. If several have
    // one, the last wins. If none has, the result is null, for which contains() is false.
    Json sentOptions() {
        Json options;
        for (const Json& request : newlyLogged("request"))
            if (const std::string body = request["body"]; !body.empty()) options = Json::parse(body);
        return options;
    }

    void upload() {  // gives the service all that was shot
        // The rows are copied as they are and keyed by the text of their uuid. The table names are
        // quoted because "end" is a keyword of SQL.
        for (const char* table : {"event", "round", "endSet", "end", "shot"})
            for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM \"" + std::string(table) + '"'))
                service.tables[table][std::string(uuid.text())].columns = db().row(table, uuid);
    }

    Scope scope;
    int failures = 0;
    const Uuid archer = db().currentUserUUID;
    const Ptr<ReportManager> manager = newReportManager();
    const Ptr<XLogicFaceGroup> fita = XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID);
    const Ptr<XLogicReport> report = XLogicReport::about(*fita, archer);
};

TEST_F(ReportsOfTheCloud, AreThoseThatItComputes) {
    // A local manager would do its own sums and not look at the answers prepared below, so there
    // is no point in going on with one.
    ASSERT_FALSE(manager->isLocal());
    const std::string everything = "fetchFaceGroupCounts/" + std::string(archer.text());
    service.reports[everything] = {
        {"countMap", {{fita->uuid.text(), {{"shotCount", 30}, {"maxUpdate", 7}}}}}};
    const auto groups = ask<FaceGroupCounts>([&](auto to) { manager->fetchFaceGroupCounts(archer, to); });
    EXPECT_EQ(std::get<0>(groups.value()).at(fita->uuid).shotCount, 30);

    ReportCounts counts;
    // The counts say 30 and the constraint space 31, so an answer that mixed up the two parts
    // would be noticed.
    counts.shotCount.totalShots = 30;
    service.reports[with("fetchReportFaceGroupCounts", fita->uuid)] = {
        {"counts", toJson(counts)},
        {"constraintSpace", toJson(ConstraintSpace{.items = {}, .totalShots = 31})}};
    const auto both = ask<ReportCounts, std::optional<ConstraintSpace>>(
        [&](auto to) { manager->updateReportCounts(archer, *report, to); });
    EXPECT_EQ(std::get<0>(both.value()).shotCount.totalShots, 30);
    EXPECT_EQ(std::get<1>(*both).value().totalShots, 31);

    const auto digest = madeUpDigest(12, true, "");
    service.reports[with("fetchReportDigest", fita->uuid, "FACEGROUP")] = toJson(*digest);
    const auto bars =
        ask<Ptr<const ReportDigest>>([&](auto to) { manager->fetchReportDigest(archer, *report, to); });
    // Comparing both sides as JSON covers all that is transferred, without a check for each field.
    EXPECT_EQ(toJson(*std::get<0>(bars.value())), toJson(*digest));

    ReportShots placed;
    placed.series1.emplace_back().score = 9;
    service.reports[with("fetchShotData", fita->uuid, "FACEGROUP")] = toJson(placed);
    const auto shots =
        ask<Ptr<const ReportShots>>([&](auto to) { manager->fetchShotData(archer, *report, to); });
    EXPECT_EQ(toJson(*std::get<0>(shots.value())), toJson(placed));
}

TEST_F(ReportsOfTheCloud, AreAskedForWithAnalysisAndLimits) {
    report->setAnalysisType(*findAnalysisType("shotScoreVsTiller"));
    report->setLimitData({"past7Days"});
    // Drops the requests made so far, so that sentOptions() finds those of the next question.
    newlyLogged("request");
    ask<Ptr<const ReportDigest>>([&](auto to) { manager->fetchReportDigest(archer, *report, to); });
    const Json options = sentOptions();
    EXPECT_EQ(options["ANALYSISID"], "shotScoreVsTiller");
    EXPECT_EQ(options["analysis"]["buttonType"], "BAR_GRAPH");
    EXPECT_EQ(options["analysis"]["advancedMetrics"],
              Json({{"logEntryType", "EQUIP_CONFIG_METRIC"}, {"subType", "RECURVE_TILLER"}}));
    EXPECT_FALSE(options["analysis"].contains("requiresMetrics"));
    // The named limit is sent as a moment: local midnight seven days ago. It has no upper bound.
    EXPECT_EQ(
        options["limits"],
        Json({{"timeLowerBound", utilsDate::localMoment({.days = 7, .hour = 0, .minute = 0, .second = 0})}}));
    // The analysis is added for the request alone; the report's own options stay without it.
    EXPECT_FALSE(report->options().contains("analysis")) << "it is not stored";
}

TEST_F(ReportsOfTheCloud, HaveNoLimitsButTheirOwn) {
    report->save();
    // Writes a limit straight into the stored options, past setLimitData(). The loaded report
    // still carries it, but the request must leave it out because limits are sent from the
    // report's limit data.
    db().run(R"(UPDATE report SET options=json_set(options, '$.limits', json('{"timeLowerBound": 1}')))");
    const auto stored = load<XLogicReport>("uuid=:uuid", {{"uuid", report->uuid}}).at(0);
    ASSERT_TRUE(stored->options().contains("limits"));
    ask<Ptr<const ReportDigest>>([&](auto to) { manager->fetchReportDigest(archer, *stored, to); });
    EXPECT_FALSE(sentOptions().contains("limits"));
}

TEST_F(ReportsOfTheCloud, AreAskedForAsTheyAreShown) {
    const auto faces = db().all<Uuid>("SELECT uuid FROM face ORDER BY rowid LIMIT 3");
    report->save();
    db().run("UPDATE report SET options=json_set(options, '$.FACES_INCLUDED', json_array(:one, :other))",
             {{"one", faces[0]}, {"other", faces[1]}});
    const auto stored = load<XLogicReport>("uuid=:uuid", {{"uuid", report->uuid}}).at(0);
    ConstraintSpace space;
    // The report includes faces 0 and 1. The space outlives each pass and grows: first it holds
    // face 0, which is included, so nothing is excluded and no filter is sent. Then face 2 joins
    // it, which is not included, so there is an exclusion and FACES_INCLUDED is sent.
    for (const bool leavesOneOut : {false, true}) {
        space.items[Dimension::Face].push_back({faces[leavesOneOut ? 2 : 0], 1});
        stored->setConstraintSpace(space);
        ask<Ptr<const ReportDigest>>([&](auto to) { manager->fetchReportDigest(archer, *stored, to); });
        EXPECT_EQ(stored->hasExclusions(Dimension::Face), leavesOneOut);
        EXPECT_EQ(sentOptions().contains("FACES_INCLUDED"), leavesOneOut);
    }
}

TEST_F(ReportsOfTheCloud, FillTheListAndTheirGraphs) {
    service.reports["fetchFaceGroupCounts/" + std::string(archer.text())] = {
        {"countMap", {{fita->uuid.text(), {{"shotCount", 30}, {"numberedCount", 0}, {"maxUpdate", 7}}}}}};
    ReportCounts counts;
    // A total above a thousand also shows that the list groups its digits: 4321 is looked for as
    // "4,321".
    counts.maxShots.totalShots = counts.shotCount.totalShots = 4321;
    service.reports[with("fetchReportFaceGroupCounts", fita->uuid)] = {
        {"counts", toJson(counts)},
        {"constraintSpace", toJson(ConstraintSpace{.items = {}, .totalShots = 4321})}};
    // All answers have to be in place before the screen is opened, since opening it and pressing
    // its buttons sends the requests.
    service.reports[with("fetchReportDigest", fita->uuid, "FACEGROUP")] =
        toJson(*madeUpDigest(12, false, "end "));
    nav().go(route::SceneAnalysis{.archer = archer});
    settle();
    press(tr("newAnalysis_createInitialReports"));
    EXPECT_TRUE(find("4,321"));
    press("#ANALYSIS");
    EXPECT_TRUE(find("end 1"));
}

TEST_F(ReportsOfTheCloud, ShowARoundAsTheServiceHasIt) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 10 9");
    upload();
    const auto details = ask<Ptr<XLogicRound>>([&](auto to) { manager->fetchRoundDetails(round->uuid, to); });
    // An X scores ten, so "X 10 9" makes 10 + 10 + 9 = 29.
    EXPECT_EQ(std::get<0>(details.value())->fetchScore().score, 29);
    // The archer's uuid belongs to no round, so the question fails, and ask() checks that this is
    // told once.
    EXPECT_FALSE(ask<Ptr<XLogicRound>>([&](auto to) { manager->fetchRoundDetails(archer, to); }));

    round->endSets().front()->ends().front()->shots().back()->recallShot();
    // The service still has the round as uploaded until the device has synced. Once the 9 is taken
    // back there, 10 + 10 = 20 remain.
    advance(10'000);  // the change is sent to the service
    const auto later = ask<Ptr<XLogicRound>>([&](auto to) { manager->fetchRoundDetails(round->uuid, to); });
    EXPECT_EQ(std::get<0>(later.value())->fetchScore().score, 20) << "without the arrow that was taken back";
}

TEST_F(ReportsOfTheCloud, LeadFromARoundTypeToOneOfItsRounds) {
    const auto round = shooting::newRound("Vegas 300");
    // Ten ends of 29 give the 290 of 300 with ten X that the listing shows further down.
    for (int end = 1; end <= 10; ++end) shooting::shoot(*round, "X 10 9");
    upload();
    const XLogicRoundType& type = *round->roundType;
    service.reports["fetchRoundTypeCounts/" + std::string(archer.text())] = {
        {"countMap",
         {{type.uuid.text(), {{"roundCount", 1}, {"byStyles", Json::array()}, {"maxUpdate", 7}}}}}};
    // The statistics are worked out from the shots by the local manager and handed to the service
    // as its answer, so they fit the round that was uploaded. This must be done before the screen
    // asks for them.
    XLogicReportMgrLocal().fetchReportRoundTypeCounts(
        archer, *XLogicReport::about(type, archer, ""),
        {scope, {.ok = [&](const RoundTypeStatistics& all) {
             service.reports[with("fetchReportRoundTypeCounts", type.uuid)] = {{"countMap", toJson(all)}};
         }}});

    nav().go(route::SceneAnalysis{.archer = archer});
    settle();
    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports"), "#LISTING"});
    press({"290 / 300 :: 10X", "#TRAY", "#SUMMARY"});
    EXPECT_EQ(where().overlay, "overlayRoundSummary");
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("290/300"));
    // With the round gone from the service, the next resync fails. The summary must then keep the
    // figures it has and not go blank.
    service.tables["round"].clear();
    press("#CLOUDRESYNC");
    EXPECT_THAT(where().toast, testing::HasSubstr("no such round"));
    EXPECT_TRUE(shows("290/300")) << "it stays";
}

TEST_F(ReportsOfTheCloud, FailOnceAndSaySo) {
    const auto counts = [&] {
        return ask<FaceGroupCounts>([&](auto to) { manager->fetchFaceGroupCounts(archer, to); });
    };
    // Each trouble is used up by one request, so two questions fail and the third succeeds. A
    // silent second attempt within one question would use up both and spoil this count.
    service.troubles["fetchFaceGroupCounts"] = {{standIn::Trouble::BadGateway}, {standIn::Trouble::Noise}};
    EXPECT_FALSE(counts());
    EXPECT_FALSE(counts());
    EXPECT_TRUE(counts());
}

TEST_F(ReportsOfTheCloud, FailAtOnceWithoutTheService) {
    service.troubles["availability"].assign(9, {standIn::Trouble::Lost});
    // Gives the device time to find out that the service is away. From here on questions must be
    // turned down without being sent.
    advance(10'000);
    newlyLogged("request");
    manager->fetchRoundDetails(archer, {scope, {.ok = {}, .failed = [this] { ++failures; }}});
    // Asking for a round's details does not call failed here, unlike the counts below, which call
    // it both times.
    EXPECT_EQ(failures, 0) << "the archer has been told";
    for (const bool isAwaited : {false, true}) {
        advance(6000);  // past the last toast
        manager->fetchFaceGroupCounts(
            archer, {scope, {.ok = {}, .failed = [this] { ++failures; }, .isAwaited = isAwaited}});
        // No time passes between the question and this check, so the failure has to come at once.
        // A toast appears just for the question that is awaited; the other fails quietly.
        EXPECT_EQ(where().toast, isAwaited ? tr("utilsCloud_unavailable") : "");
    }
    EXPECT_EQ(failures, 2);
    EXPECT_THAT(Json(newlyLogged("request")).dump(), testing::Not(testing::HasSubstr("secure")));

    advance(6000);
    nav().go(route::SceneAnalysis{.archer = archer});
    advance(100);
    EXPECT_TRUE(shows(tr("xdCloudStatus_serverUnavailable")));
    EXPECT_EQ(where().toast, "") << "the tab says it";
}

TEST_F(ReportsOfTheCloud, AreAskedForAgainBehindTheirScreenUntilItIsLeft) {
    // Counting also uses up the log, so calling this without looking at the result starts a new
    // count.
    const auto tries = [this] {
        int count = 0;
        for (const Json& request : newlyLogged("request"))
            count += request["url"].get<std::string>().find("fetchFaceGroupCounts") != std::string::npos;
        return count;
    };
    // The first visit is answered, and the trouble starts before the second. The screen is
    // therefore already known when its requests begin to fail.
    nav().go(route::SceneAnalysis{.archer = archer});
    settle();
    service.troubles["fetchFaceGroupCounts"].assign(100, {standIn::Trouble::Refused});
    nav().go(route::SceneMenu{});
    settle();
    nav().go(route::SceneAnalysis{.archer = archer});
    settle();
    tries();
    int secondsOfToasts = 0;
    // Two minutes pass in steps of a second, so that a busy sign or a toast that comes and goes
    // between retries is seen too.
    for (int second = 0; second < 120; ++second) {
        advance(1000);
        EXPECT_FALSE(where().isBusy);
        EXPECT_TRUE(shows(tr("xdCloudStatus_serverUnavailable")));
        secondsOfToasts += where().toast != "";
    }
    EXPECT_GE(tries(), 4);
    // Four or more tries must not bring a toast each time: added up, toasts may show in fewer than
    // 10 of the 120 seconds, and at most one entry may reach the log.
    EXPECT_LT(secondsOfToasts, 10);
    EXPECT_LE(db().first<int>("SELECT count(*) FROM syslog"), 1);

    nav().go(route::SceneMenu{});
    settle();
    tries();
    // Five minutes is well beyond the pace of the retries above, so a count of zero means they
    // ended with the screen.
    advance(300'000);
    EXPECT_EQ(tries(), 0);
}

TEST(Reports, OfACoachAreWorkedOutHereWhereThereIsNoService) {
    OnScreen device({.edition = "coach"});
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 10 9");
    nav().go(route::SceneAnalysis{.archer = db().currentUserUUID});
    device.settle();
    // No services are given to this device, so the three arrows it shows can only have been
    // counted in its own database.
    device.press(tr("newAnalysis_createInitialReports"));
    EXPECT_TRUE(device.shows("Shots: 3 / 3"));
}

TEST(Reports, OfACoachWithoutAnAccountAreNotAskedFor) {
    // Declared before the device, and so destroyed after it, because the device uses its server.
    Cloud cloud;
    OnScreen device({.edition = "coach", .services = allServices}, cloud.server());
    device.advance(1000);
    // Requests from the start of the app are dropped here; the check at the end is about those
    // that follow the visit.
    device.newlyLogged("request");
    nav().go(route::SceneAnalysis{.archer = db().currentUserUUID});
    device.settle();
    EXPECT_TRUE(device.shows(tr("cloudAccountOnlyFeature")));
    device.press("#PLUS");
    EXPECT_EQ(device.where().toast, tr("cloudAccountOnlyFeature"));
    device.advance(30'000);
    EXPECT_THAT(Json(device.newlyLogged("request")).dump(), testing::Not(testing::HasSubstr("secure")));
}

TEST_F(ReportsOfTheCloud, TellAnArchersFiguresOrFail) {
    std::vector<std::string> heard;
    const auto fetch = [&](const Uuid& whose) {
        // The return value tells that the request went out, not how it ended. It is true in both
        // cases, and a failure is heard through the callback.
        const bool isSent = utilsCloudReport::fetchReportArcherData(
            scope, whose, "archerStatsForCard",
            {.success =
                 [&](const Json& data) { heard.push_back(data.contains("shotsAllTime") ? "data" : "?"); },
             .fail = [&] { heard.push_back("failed"); }});
        EXPECT_TRUE(isSent);
        advance(100);
    };
    fetch(archer);
    service.troubles["fetchReportArcherData"] = {{standIn::Trouble::Refused}};
    fetch(archer);
    EXPECT_THAT(heard, testing::ElementsAre("data", "failed"));
}

TEST(Reports, AreComputedHereUntilTheArcherJoinsTheCloud) {
    Cloud cloud;
    OnScreen device({.services = allServices}, cloud.server());
    const auto requestsOfAVisit = [&] {
        device.newlyLogged("request");
        nav().go(route::SceneAnalysis{.archer = db().currentUserUUID});
        device.settle();
        return Json(device.newlyLogged("request")).dump();
    };
    EXPECT_THAT(requestsOfAVisit(), testing::Not(testing::HasSubstr("fetchFaceGroupCounts")));
    // Connecting is the one difference between the two visits, so it alone decides whether the
    // service is asked.
    cloud.connect(device);
    EXPECT_THAT(requestsOfAVisit(), testing::HasSubstr("fetchFaceGroupCounts"));
}

}  // namespace

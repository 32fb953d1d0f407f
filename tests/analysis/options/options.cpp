/*
 * Drives the report options popup on a simulated screen and checks its effect against the season's
 * shots in the database. The fixture makes the season and a report, counts the report and opens
 * the popup before a test body runs, so a test that needs another starting state first presses
 * "OK", changes the report and opens it again. Presses change the report, total() reads the
 * resulting number off the screen, and ask() gets the same number by plain SQL. Several tests also
 * reread the stored row to see when choices are written or undone.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "reports/limits.h"
#include "support/Journey.h"
#include "support/samples/reportOptions.h"
#include "support/samples/season.h"

using reports::Dimension;
using testing::Contains, testing::ElementsAre, testing::HasSubstr;

namespace {

// The members at the end are initialised after Journey and before the constructor body, so the
// body can already count and open the report. Reports made later in a test need the same order:
// options::count() first, then open().
struct ReportOptions : Journey {
    explicit ReportOptions(bool debug = false) : Journey({.window = {390, 844}, .debug = debug}) {
        press("#SHOOT");  // a suspend at the menu would end the app
        options::count(report);
        open(report);
    }

    void open(const Ptr<XLogicReport>& of) {
        options::open(of);
        settle();
    }
    int popups() const { return int(where().popups.size()); }
    // Turns the wheel by 100 at most 20 times, settling after each turn so that the next look sees
    // the new positions. After the last try it presses anyway, which leaves a name that never came
    // into reach to press().
    void reach(const std::string& what) {  // scrolls down to it if necessary
        for (int tries = 0; tries < 20 && !isInReach(what); ++tries) {
            wheel({160, 400}, 100);
            settle();
        }
        press(what);
    }
    // A control matches by its bare name or with "#" in front, so "#SHOOT" finds the control named
    // "SHOOT".
    bool isInReach(const std::string& what) const {
        const auto found = controls();
        return std::ranges::any_of(
            found, [&](const test::Control& one) { return one.name == what || "#" + one.name == what; });
    }

    // The number is what follows the translated caption and " :: ". stoi stops at the first
    // character that isn't a digit, so "30 of 40" would give 30. Without such a text the result is
    // -1.
    int total() const {
        const std::string caption = tr("newAnalysis_totalShotsSelected") + " :: ";
        for (const std::string& text : texts())
            if (text.starts_with(caption)) return std::stoi(text.substr(caption.size()));
        return -1;
    }
    // The joins lead from shot up to event, so a condition may name columns of any of these
    // tables. It is appended after an AND, so a condition with an OR needs its own brackets. Shots
    // without a score are never counted.
    static int ask(const std::string& condition) {
        return db()
            .first<int>(R"(SELECT count(*) FROM shot JOIN "end" ON "end".uuid=endUUID
                           JOIN endSet ON endSet.uuid=setUUID JOIN round ON round.uuid=roundUUID
                           JOIN event ON event.uuid=eventUUID
                           WHERE shot.score IS NOT NULL AND )" +
                        condition)
            .value_or(-1);
    }

    const Season season;
    const Ptr<XLogicReport> report = options::newReport();
};

struct ReportOptionsForDevelopers : ReportOptions {
    ReportOptionsForDevelopers() : ReportOptions(true) {}
};

// A round is whole when its scored shots number exactly maxShots: 30 of 30 lets it in, 29 leaves
// it out. The aliases s, e and t keep the inner tables apart from those that ask() joins, while
// round.uuid refers to the outer row.
const std::string wholeRound = "roundTypeUUID<>'" +
                               std::string(databaseConstants::genericRoundTypeUUID.text()) +
                               "' AND round.maxShots=(SELECT count(*) FROM shot s JOIN \"end\" e ON "
                               "e.uuid=s.endUUID JOIN endSet t ON t.uuid=e.setUUID WHERE "
                               "t.roundUUID=round.uuid AND s.score IS NOT NULL)";

}  // namespace

TEST_F(ReportOptions, CountWhatPlainSqlFinds) {
    // Event dates are compared in seconds: the 90 day case becomes "event.date > now - 86400 *
    // 91", which reaches back 7,862,400 seconds.
    const std::string now = std::to_string(Clock::epoch()), day = " - 86400 * ";
    const auto seventy = XLogicDistance::fetchFixedDistance(70, "Meters");
    const auto nameOf = [](const Ptr<XLogicEquipConfig>& setup) { return setup->getDisplayString(); };
    // The presses are made in order and the condition says which shots must remain. Distances,
    // setups and rounds start out included, so pressing one takes it out, hence "<>". The
    // condition "1" is true for every row and leaves just the filter on scores.
    const struct {
        std::vector<std::string> presses;
        std::string condition;
    } cases[] = {
        {{}, "1"},
        {{"Include", "Only numbered arrows"}, "arrowUUID IS NOT NULL"},
        {{"Include", "Only complete rounds"}, wholeRound},
        {{"Include", "Distances", "70 Meters"}, "distanceUUID<>'" + std::string(seventy->uuid.text()) + "'"},
        {{"Include", "Setups", nameOf(season.before)},
         "equipConfigUUID<>'" + std::string(season.before->uuid.text()) + "'"},
        {{"Include", "Rounds", "Vegas 300"},
         "roundTypeUUID<>'" + std::string(season.rounds.front()->roundType->uuid.text()) + "'"},
        {{"Dates", "Past 90 days"}, "event.date > " + now + day + "91"},
        {{"Dates", "Date range"}, "event.date > " + now + day + "31"},
        {{"Compare", "Practice and competition"}, "1"},
    };
    press("OK");
    for (const auto& [presses, condition] : cases) {
        SCOPED_TRACE(presses.empty() ? "as it was" : presses.back());
        // A new report for each case keeps the choices of one from adding to those of the next.
        const auto fresh = options::newReport();
        options::count(fresh);
        open(fresh);
        for (const std::string& what : presses) reach(what);
        EXPECT_EQ(total(), ask(condition));
        // Equal numbers alone prove little, since total() and ask() both fall back to -1 and two
        // zeros would match as well.
        EXPECT_GT(total(), 0);
        EXPECT_FALSE(fresh->areCountsDirty());
        press("OK");
    }
}

TEST_F(ReportOptions, KeepEachChoiceWhateverHappensNext) {
    // The cache is emptied first so that the report is read from its row and does not come back as
    // the instance the test holds.
    const auto stored = [this] {
        db().uncacheAll();
        return fetch<XLogicReport>(report->uuid);
    };
    using enum XLogicReport::Restriction;
    press({"Include", "Only numbered arrows", "OK"});
    EXPECT_EQ(popups(), 0);
    EXPECT_TRUE(stored()->isRestricted(OnlyNumbers));

    open(report);
    EXPECT_TRUE(shows("Only numbered arrows")) << "it opens where it was left";
    // Two presses switch the restriction off and on again, so it must end as it began.
    press("Only numbered arrows", 2);
    EXPECT_TRUE(report->isRestricted(OnlyNumbers));
    press("Only complete rounds");
    // No "OK" comes before this pause or the restart below, so what is stored afterwards was kept
    // without confirmation.
    pause();
    EXPECT_TRUE(stored()->isRestricted(OnlyCompleteRounds));
    press({"Distances", "18 Meters"});
    EXPECT_EQ(total(), ask(wholeRound + " AND arrowUUID IS NOT NULL AND distanceUUID<>'" +
                           std::string(XLogicDistance::fetchFixedDistance(18, "Meters")->uuid.text()) + "'"));

    press({"Dates", "Past 90 days"});
    restart();
    EXPECT_EQ(stored()->getLimitData().id, "past90Days");
    EXPECT_TRUE(stored()->hasExclusions(Dimension::Distance));
}

TEST_F(ReportOptions, AreWhatTheyWereAfterCancel) {
    const Json before = report->options();
    const auto stored = [this] {
        return db().first<Json>("SELECT options FROM report WHERE uuid=:uuid", {{"uuid", report->uuid}});
    };
    press({"Include", "Only numbered arrows", "Rounds", "Vegas 300", "Dates", "Past 90 days"});
    press({"Compare", "Before and after a change"});
    // The pause writes the unfinished choices to the database, as the next check proves. Cancel
    // therefore has to restore the row as well as the object.
    pause();
    EXPECT_NE(stored(), before);
    // The slider is reached 36 below the top of its caption. It is still moving when Cancel is
    // tapped, and a value it delivers late must not get into the restored options.
    const ui::Rect days = find("Days before and after: 30").value();
    drag({160, days.y + 36}, {300, days.y + 36});
    tap("Cancel");  // before the slider has come to rest
    settle();
    EXPECT_EQ(popups(), 0);
    EXPECT_EQ(report->options(), before);
    EXPECT_EQ(stored(), before);
    // The counts were made for the choices just discarded, so they have to be made again.
    EXPECT_TRUE(report->areCountsDirty());
}

TEST_F(ReportOptions, CompareTwoSetups) {
    const auto compared = [this] {
        std::vector<std::string> names;
        for (const auto& setup : report->fetchComparisonEquipConfigs())
            names.push_back(setup ? setup->displayString : "");
        return names;
    };
    const std::string before = season.before->getDisplayString();
    press("Two setups");
    EXPECT_THAT(compared(), ElementsAre(before, "New limbs"));
    const int shots = ask("equipConfigUUID='" + std::string(season.after->uuid.text()) + "'");
    EXPECT_THAT(texts(), Contains(HasSubstr("(" + std::to_string(shots) + " shots)")));
    // The picked setup counts only once "OK" confirms it: going back drops it, and the same picks
    // with "OK" take effect. One setup may stand on both sides.
    press({"Setup 1", "New limbs"});
    back();
    EXPECT_EQ(popups(), 1) << "only the choice has closed";
    EXPECT_THAT(compared(), ElementsAre(before, "New limbs"));
    press({"Setup 1", "New limbs", "OK"});
    EXPECT_THAT(compared(), ElementsAre("New limbs", "New limbs"));

    // While setups are compared they can't be filtered too, so their entry is gone until the
    // comparison is.
    press("Include");
    EXPECT_FALSE(shows("Setups"));
    press({"Compare", "No comparison", "Include"});
    EXPECT_TRUE(shows("Setups"));
}

TEST_F(ReportOptions, CompareBeforeAndAfterAChange) {
    press({"Dates", "Past 90 days", "Compare", "Before and after a change"});
    // This comparison brings its own span of days around the change, so choosing it resets the
    // limit of 90 days to "all".
    EXPECT_EQ(report->getLimitData().id, "all");
    EXPECT_TRUE(find("#warning"));
    press({"#DELTA", "OK"});
    EXPECT_EQ(where().toast, tr("pleaseMakeAChoice"));
    press({": " + season.change->getDisplayString(), "OK"});
    EXPECT_EQ(report->fetchComparisonChangeBeforeAfter().change->uuid, season.change->uuid);
    EXPECT_FALSE(find("#warning"));
    press("Dates");
    EXPECT_TRUE(shows(tr("newAnalysis_limitsNotAvailable")));
    EXPECT_FALSE(shows("Past 7 days"));

    press("Compare");
    const ui::Rect days = find("Days before and after: 30").value();
    drag({160, days.y + 36}, {300, days.y + 36});
    tap("OK");  // before the slider has come to rest
    settle();
    EXPECT_EQ(report->fetchComparisonChangeBeforeAfter().daysAfter, 60);
    EXPECT_EQ(report->fetchComparisonChangeBeforeAfter().change->uuid, season.change->uuid);
}

TEST_F(ReportOptions, KeepWhatTheAnalysisRequires) {
    // Closes the popup opened by the fixture, so that the next one is built with the new analysis
    // type.
    press("OK");
    report->setAnalysisType(*reports::findAnalysisType("shotScoreVsArrowNumber"));
    open(report);
    press({"Include", "Only numbered arrows"});
    EXPECT_THAT(where().toast, HasSubstr("needs numbered arrows"));
    EXPECT_TRUE(report->isRestricted(XLogicReport::Restriction::OnlyNumbers));
    // The refused press changed nothing, so the counts are still valid.
    EXPECT_FALSE(report->areCountsDirty());
}

TEST_F(ReportOptions, OfOneRoundLeaveNothingToCompareOrToLimit) {
    press("OK");
    report->setSelectedRound(*season.rounds.front());
    // The selected round changes what is counted, so the count has to come before the popup shows
    // it.
    options::count(report);
    open(report);
    EXPECT_EQ(total(), 30);
    EXPECT_TRUE(shows(tr("newAnalysis_comparisonNotAvailable")));
    press({"Dates", "Compare", "Dates"});
    EXPECT_TRUE(shows(tr("newAnalysis_limitsNotAvailable")));
}

TEST_F(ReportOptionsForDevelopers, CountMetricsOfNumberedArrowsAlone) {
    using enum XLogicReport::Restriction;
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    // Metrics need numbered arrows: switching metrics on brings the other restriction along, and
    // switching numbered arrows off takes both away.
    press({"Include", "Only arrows with metrics"});
    EXPECT_TRUE(report->isRestricted(OnlyMetrics) && report->isRestricted(OnlyNumbers));
    press("Only numbered arrows");
    EXPECT_FALSE(report->isRestricted(OnlyMetrics) || report->isRestricted(OnlyNumbers));
}

/*
 * Defines the report kind for round types as a table of functions behind ReportKind. One request,
 * fetchRoundTypeCounts, serves two purposes: it gives the latest change of each type, and it fills
 * the dialog for a new report. Counting uses a request of its own, whose statistics are put into
 * the report and saved. The card then reads its figures from those statistics.
 */
#include "analysis/lists/ReportKind.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectRoundType.h"
#include "display/items/faceImages.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"

using namespace reports;
using analysis::ReportKind;

namespace {

using Question = ReportKind::Question;

Ptr<XLogicReport> newReportAbout(const XLogicRoundType& type, const Uuid& archer) {
    return XLogicReport::about(type, archer, tr("newAnalysis_roundsOf", type.getDisplayString()));
}

void fetchChangesInRounds(Question question, std::function<void(const ReportKind::LatestChanges&)> answer) {
    // Keeps just maxUpdate of each count, so that the answer has the same form as for the other
    // kinds of report.
    const auto take = [answer](const RoundTypeCounts& counts) {
        ReportKind::LatestChanges changes;
        for (const auto& [type, count] : counts) changes[type] = count.maxUpdate;
        answer(changes);
    };
    question.manager.fetchRoundTypeCounts(
        question.archer,
        {question.owner, {.ok = take, .failed = question.failed, .isAwaited = question.isAwaited}});
}

ReportKind::Reports reportsOfAllRounds(const Uuid& archer, const ReportKind::LatestChanges& shot) {
    ReportKind::Reports reports;
    // Goes through the changes and looks up each type. A uuid without a known round type is
    // skipped, so there can be fewer reports than entries.
    for (const auto& [uuid, change] : shot)
        if (const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid))
            reports.push_back(newReportAbout(*type, archer));
    return reports;
}

void chooseRoundType(Question question, std::function<void(const Ptr<XLogicReport>&)> chosen) {
    const auto take = [chosen, archer = question.archer](const Ptr<XLogicRoundType>& type) {
        if (type)
            chosen(newReportAbout(*type, archer));
        else
            notices().transientWarning(tr("pleaseMakeAChoice"));
        return type != nullptr;
    };
    const auto ask = [take, &owner = question.owner](const RoundTypeCounts& counts) {
        std::map<Uuid, XDisplayBlockingDialogSelectRoundType::Count> offered;
        // Only round types with an entry in the counts are offered, since this map is also the
        // list of choices.
        for (const auto& [type, count] : counts) offered[type] = {count.roundCount};
        nav().popup<XDisplayBlockingDialogSelectRoundType>(
            owner, {.title = tr("newAnalysis_selectRoundTypeTitle"), .choices = offered, .callOnOk = take});
    };
    question.manager.fetchRoundTypeCounts(
        question.archer, {question.owner, {.ok = ask, .failed = question.failed, .isAwaited = true}});
}

void countRounds(Question question, const Ptr<XLogicReport>& report, std::optional<std::int64_t> latestChange,
                 ReportKind::Done done) {
    // One answer is enough here, as it brings no filters that could change what is included. The
    // statistics must be set before saveResults, and done comes last.
    const auto take = [=](const RoundTypeStatistics& statistics) {
        report->setStatistics(statistics, latestChange);
        report->saveResults();
        done();
    };
    question.manager.fetchReportRoundTypeCounts(question.archer, *report,
                                                {question.owner, {.ok = take, .failed = question.failed}});
}

bool hasNoRounds(const XLogicReport& report) {
    // Missing statistics give false: a report that is not counted yet does not pass for an empty
    // one. Only a counted zero does.
    return report.statistics() && report.statistics()->roundCount == 0;
}

CardContent roundTypeContent(const XLogicReport& report) {
    const auto& statistics = report.statistics();
    // Each entry in byStyles is one scoring style, so the size of the container is the number of
    // styles.
    const std::string styles = statistics ? std::to_string(statistics->byStyles.size()) : "??";
    const std::string rounds = statistics ? shownCount(statistics->roundCount) : "??";
    CardContent content{
        .figures = {tr("newAnalysis_styleCount", styles), tr("newAnalysis_roundCount", rounds)}};
    const auto type = report.roundType();
    // Without a round type the card still shows its figures, but has no description and no
    // watermark.
    if (!type) return content;
    content.lines = {{.text = type->getDescriptionString(),
                      .fontSize = 10,
                      .font = ItalicFontName,
                      .color = "VERY_DARK_ORANGE",
                      .isParagraph = true}};
    // The face comes from the round type, not from the report, and may be unknown; then the
    // watermark is left out.
    if (const auto group = XLogicFaceGroup::fetchFaceGroupIfExists(type->faceGroupUUID))
        content.watermarks = {
            {std::string(group->uuid.text()), {70, 70}, [group] { return fetchFaceImage(*group, 70); }, .12}};
    return content;
}

}  // namespace

// retriesGrowByMs is 0, so the formula in XDTabPanelReports::fetchFailed waits 10 seconds after
// each failure, for example 10'000 + 2 * 0 after the third.
const ReportKind analysis::roundTypeReports{
    .tab = "byRoundType",
    .tabKey = "newAnalysis_viewByRoundType",
    .tray = "roundTypePickerItem",
    .lastSelected = {"lastSelectedRoundTypeReportUUID"},
    .firstRetryMs = 10'000,
    .retriesGrowByMs = 0,
    .fetchAll = XLogicReport::fetchAllRoundTypeReportsForArcher,
    .fetchChanges = fetchChangesInRounds,
    .initialReports = reportsOfAllRounds,
    .chooseNew = chooseRoundType,
    .count = countRounds,
    .hasNothing = hasNoRounds,
    .content = roundTypeContent,
};

/*
 * Defines the report kind for target faces as a table of functions, which other code calls through
 * ReportKind. Requests go to the manager of the question, and their results arrive later in
 * callbacks, with question.failed for the other outcome. New reports come from newReportAbout,
 * whether they are made for all faces shot or for one face chosen in a dialog. Counting stores its
 * result in the report and saves it before it calls done.
 */
#include "analysis/lists/ReportKind.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectFaceGroup.h"
#include "display/items/faceImages.h"
#include "model/targets/XLogicFaceGroup.h"

using namespace reports;
using analysis::ReportKind;

namespace {

using Question = ReportKind::Question;

Ptr<XLogicReport> newReportAbout(const XLogicFaceGroup& group, const Uuid& archer) {
    return XLogicReport::about(group, archer, tr("faces", group.getDisplayString()));
}

void fetchChangesOnFaces(Question question, std::function<void(const ReportKind::LatestChanges&)> answer) {
    question.manager.fetchFaceGroupChanges(
        question.archer,
        {question.owner, {.ok = answer, .failed = question.failed, .isAwaited = question.isAwaited}});
}

ReportKind::Reports reportsOfAllFaces(const Uuid& archer, const ReportKind::LatestChanges& shot) {
    ReportKind::Reports reports;
    // Goes through the known face groups, not through the changes. So the reports keep the order
    // of fetchFaceGroups, and an entry in shot without a known group gives no report. Only the
    // presence of an entry matters here, not its value.
    for (const auto& group : XLogicFaceGroup::fetchFaceGroups())
        if (shot.contains(group->uuid)) reports.push_back(newReportAbout(*group, archer));
    return reports;
}

void chooseFaceGroup(Question question, std::function<void(const Ptr<XLogicReport>&)> chosen) {
    // Passes a report about the chosen group on to the caller. With no group it warns, leaves
    // chosen uncalled and returns false.
    const auto take = [chosen, archer = question.archer](const Ptr<XLogicFaceGroup>& group) {
        if (group)
            chosen(newReportAbout(*group, archer));
        else
            notices().transientWarning(tr("pleaseMakeAChoice"));
        return group != nullptr;
    };
    const auto ask = [take, &owner = question.owner](const FaceGroupCounts& counts) {
        XDisplayBlockingDialogSelectFaceGroup::CountMap offered;
        // The dialog offers all face groups as choices, and this map adds numbers only for those
        // that have counts.
        for (const auto& [group, count] : counts) offered[group] = {count.shotCount, count.numberedCount};
        nav().popup<XDisplayBlockingDialogSelectFaceGroup>(owner,
                                                           {.title = tr("xdCustomRoundStart_FaceType"),
                                                            .choices = XLogicFaceGroup::fetchFaceGroups(),
                                                            .countMap = offered,
                                                            .callOnOk = take});
    };
    // isAwaited is fixed to true here, while fetchChangesOnFaces passes on the value in the
    // question.
    question.manager.fetchFaceGroupCounts(
        question.archer, {question.owner, {.ok = ask, .failed = question.failed, .isAwaited = true}});
}

// The available filters come with the counts, and may change what is included. Then the shots are counted
// once more.
void countUpTo(int times, Question question, const Ptr<XLogicReport>& report,
               std::optional<std::int64_t> latestChange, ReportKind::Done done) {
    // Copies all arguments, because the answer can come after countUpTo has returned, and a second
    // round needs the same question, report and callback again.
    const auto take = [=](const ReportCounts& counts, const std::optional<ConstraintSpace>& space) {
        // An unknown latest change is stored as 0.
        report->setCounts(counts, latestChange.value_or(0));
        if (space) report->setConstraintSpace(space);
        // The limit on times keeps this from going on forever. Starting with 2, a first answer
        // whose filters leave the counts dirty leads to countUpTo(1); the second answer is saved
        // even if the counts are dirty again. An answer without filters is saved at once.
        if (space && report->areCountsDirty() && times > 1)
            return countUpTo(times - 1, question, report, latestChange, done);
        // Saving comes before done, so the caller is told only when the results are stored in the
        // report and saveResults has been called.
        report->saveResults();
        done();
    };
    question.manager.updateReportCounts(question.archer, *report,
                                        {question.owner, {.ok = take, .failed = question.failed}});
}

void countShots(Question question, const Ptr<XLogicReport>& report, std::optional<std::int64_t> latestChange,
                ReportKind::Done done) {
    countUpTo(2, question, report, latestChange, std::move(done));
}

bool hasNoShots(const XLogicReport& report) {
    // A report without counts is treated like one with zero shots.
    return !report.counts() || report.counts()->shotCount.totalShots == 0;
}

struct ExclusionIcon {
    Dimension dimension;
    const char* path;
};
// The order of the rows is the order of the icons on the card, after the icons for restrictions
// and before the one for limits.
constexpr ExclusionIcon exclusionIcons[] = {
    {Dimension::EquipConfig, "btns2/edit/equipConfig.png"},
    {Dimension::Face, "btns2/edit/targetSize.png"},
    {Dimension::ScoringStyle, "btns2/edit/scoringStyle.png"},
    {Dimension::Distance, "btns2/edit/distance.png"},
    {Dimension::RoundType, "btns2/nav/roundType.png"},
};

std::vector<CardContent::Icon> restrictionIconsOf(const XLogicReport& report) {
    using enum XLogicReport::Restriction;
    std::vector<CardContent::Icon> icons;
    // Takes the help as a function, so that its text is built only for an icon that is shown.
    const auto add = [&](bool isShown, const char* path, auto help) {
        if (isShown) icons.push_back({path, help()});
    };
    // Wraps a key so that tr runs only when add calls the result.
    const auto text = [](const char* key) { return [key] { return tr(key); }; };
    add(!report.isValid(), "icons/warning.png", text("xdCardReportTwo_invalidReport"));
    add(report.isRestricted(OnlyNumbers), "qelIcons/numberHash.png", text("newAnalysis_includeOnlyNumbered"));
    add(report.isIncludeSampleData(), "qelIcons/sampleData.png", text("newAnalysis_includeSampleData"));
    add(report.isRestricted(OnlyMetrics), "qelIcons/shotMetrics.png",
        text("newAnalysis_shotsMustHaveMetrics"));
    add(report.isRestricted(OnlyCompleteRounds), "qelIcons/completeRounds.png",
        text("newAnalysis_shotsOfCompleteRoundsOnly"));
    for (const auto& [dimension, path] : exclusionIcons)
        add(report.hasExclusions(dimension), path, [&] { return report.constraintDisplayString(dimension); });
    add(report.hasLimits(), "qelIcons/limits.png",
        [&] { return report.fetchLimitConstraintDisplayString(); });
    return icons;
}

// Builds the card from what the report holds now, without a fetch. Before the first count,
// question marks stand in for both numbers.
CardContent faceGroupContent(const XLogicReport& report) {
    const auto& counts = report.counts();
    const std::string scope = counts ? shownCount(counts->shotCount.totalShots) : "??";
    const std::string usable = counts ? shownCount(counts->maxShots.totalShots) : "???";
    const auto icons = restrictionIconsOf(report);
    // The text of a selected round or end set takes the place of the comparison text when there is
    // one.
    CardContent content{.lines = {{.text = report.fetchSelectedRoundOrEndSetDisplayString().value_or(
                                       report.fetchComparisonDisplayString()),
                                   .fontSize = 10,
                                   .font = ItalicFontName,
                                   .color = "VERY_DARK_ORANGE",
                                   .isParagraph = true},
                                  {.text = icons.empty() ? tr("noRestrictions") : tr("newAnalysis_only"),
                                   .fontSize = 12,
                                   .font = ItalicFontName,
                                   .color = "VERY_DARK_ORANGE",
                                   .icons = icons}},
                        .figures = {tr("shotsSelected", scope, usable)}};
    // The watermark is named by the uuid of the group, and its image is fetched only when the
    // function is called. The function keeps its own copy of the group pointer for that.
    if (const auto group = report.faceGroup())
        content.watermarks = {
            {std::string(group->uuid.text()), {70, 70}, [group] { return fetchFaceImage(*group, 70); }, .12}};
    return content;
}

}  // namespace

// Both retry values are 7000, so with the formula in XDTabPanelReports::fetchFailed the waits are
// 7, 14 and 21 seconds after the first three failures.
const ReportKind analysis::faceGroupReports{
    .tab = "byFaceGroup",
    .tabKey = "newAnalysis_viewByShot",
    .tray = "faceGroupPickerItem",
    .lastSelected = {"lastSelectedFaceGroupReportUUID"},
    .firstRetryMs = 7000,
    .retriesGrowByMs = 7000,
    .fetchAll = XLogicReport::fetchAllFaceGroupReportsForArcher,
    .fetchChanges = fetchChangesOnFaces,
    .initialReports = reportsOfAllFaces,
    .chooseNew = chooseFaceGroup,
    .count = countShots,
    .hasNothing = hasNoShots,
    .content = faceGroupContent,
};

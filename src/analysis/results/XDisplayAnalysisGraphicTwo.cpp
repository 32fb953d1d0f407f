/*
 * Shows the result of a report as bars or as a plot of shots on a face, with title, explanations
 * and legend. The constructor asks the manager whether it computes this type; showOrAsk then uses
 * a result the report already holds, or fetches one under a busy sign. A fetched result is stored
 * in the report before it is drawn. Both ways lead to showBars or showShots, which place the graph
 * and let explainBelow add the rest. Without data, or on failure, say puts a line of text there
 * instead.
 */
#include "analysis/results/XDisplayAnalysisGraphicTwo.h"

#include "FaceLogic/plots/FacePlotBySlot.h"
#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "XDCommon/texts/standardTexts.h"
#include "analysis/results/XDisplayAnalysisLegend.h"
#include "analysis/results/XDisplayHistogram.h"
#include "app/look/frames.h"
#include "base/tr.h"
#include "model/people/XLogicUser.h"
#include "platform/sys.h"

using reports::AnalysisType, reports::ReportDigest, reports::ReportShots;

namespace {

constexpr double underTitle = 34;

}  // namespace

// report_ is taken from options_ and type_ from report_, so the members have to be initialized in
// this order.
XDisplayAnalysisGraphicTwo::XDisplayAnalysisGraphicTwo(const Options& options)
    : XDisplayItem(options.box),
      options_(options),
      report_(**options_.reportItem),
      type_(report_.getAnalysisType()) {
    (*options_.reportMgr)->computes(type_) ? showOrAsk() : say("newAnalysis_reportForCloudUsersOnly");
}

void XDisplayAnalysisGraphicTwo::showOrAsk() {
    const bool hasBars = type_.graph == AnalysisType::Graph::Bars;
    // Bars need a digest and plots need the shots; the report is asked only for the one that this
    // type uses.
    if (const auto digest = hasBars ? report_.fetchDigest() : nullptr) return showBars(digest);
    if (const auto shots = hasBars ? nullptr : report_.fetchShots()) return showShots(*shots);
    // Held until say, showBars or showShots resets it. A new way to end has to do so too, or the
    // sign would stay.
    wait_ = sys::busy();
    scope_.afterOpen(0, [this, hasBars] { hasBars ? askForBars() : askForShots(); });
}

void XDisplayAnalysisGraphicTwo::askForBars() {
    const auto came = [this](const Ptr<const ReportDigest>& digest) {
        // Stored before it is drawn, so that showOrAsk can find it in the report another time. The
        // flag tells the report whether the digest came from a manager that is not local.
        report_.setDigest(digest, !(*options_.reportMgr)->isLocal());
        showBars(digest);
    };
    (*options_.reportMgr)
        ->fetchReportDigest(options_.archerUUID, report_,
                            {scope_, {.ok = came, .failed = [this] { say("newAnalysis_resultFailed"); }}});
}

void XDisplayAnalysisGraphicTwo::askForShots() {
    const auto came = [this](const Ptr<const ReportShots>& shots) {
        report_.setShots(shots, !(*options_.reportMgr)->isLocal());
        showShots(*shots);
    };
    (*options_.reportMgr)
        ->fetchShotData(options_.archerUUID, report_,
                        {scope_, {.ok = came, .failed = [this] { say("newAnalysis_resultFailed"); }}});
}

void XDisplayAnalysisGraphicTwo::say(std::string_view textKey) {
    wait_.reset();
    appendItem(ui::text({.text = tr(textKey),
                         .at = {0, 0, ui::TopLeft},
                         .fontSize = 14,
                         .width = options_.maxWidth - 40,
                         .color = "BLACK"}),
               {.x = 20, .y = 20});
}

void XDisplayAnalysisGraphicTwo::showBars(const Ptr<const ReportDigest>& digest) {
    // One of the two series is enough for a graph.
    if (!digest->histoData1 && !digest->histoData2) return say("xdAnalysisGraphicNoData");
    wait_.reset();
    assertAnalysisTitle(*this, type_.name());
    const auto histogram = appendItem<XDisplayHistogram>(
        {.digest = digest, .xPixels = options_.maxWidth - 20, .yPixels = 250}, {.x = 5, .y = underTitle + 6});
    // The title takes 34 and the space below it 6, so the bars begin at 40; if they are 250 high,
    // the texts begin at 306.
    explainBelow(underTitle + 6 + histogram->size().h + 16, {digest->shotCount1, digest->shotCount2},
                 XDisplayHistogram::shotStyles, digest->periodKey);
}

void XDisplayAnalysisGraphicTwo::showShots(const ReportShots& shots) {
    // A missing second series counts as 0, so a single series is drawn as long as it has a shot.
    const std::array counts{int(shots.series1.size()), shots.series2 ? int(shots.series2->size()) : 0};
    if (counts[0] + counts[1] == 0) return say("xdAnalysisGraphicNoData");
    wait_.reset();
    assertAnalysisTitle(*this, type_.name());
    // plotOf tests the same id to choose the plot. The two tests have to agree, or a plot gets the
    // styles meant for the others.
    const std::array styles =
        type_.id == "shotFacePlot"
            ? std::array{ShotStyle{.color = "SHOT_COLOR_GREEN"},
                         ShotStyle{.color = "SHOT_COLOR_ORANGE", .pattern = "Pattern1"}}
            : std::array{appColors::assortedGreenShotStyle, appColors::assortedOrangeShotStyle};
    const auto plot = appendItem(plotOf(shots, styles), {.x = options_.maxWidth / 2, .y = underTitle});
    explainBelow(underTitle + plot->getEffectiveHeight() + 10, counts, styles);
}

Ptr<faces::FacePlot> XDisplayAnalysisGraphicTwo::plotOf(const ReportShots& shots,
                                                        const std::array<ShotStyle, 2>& styles) const {
    const auto first = reports::plotted(shots.series1),
               second = shots.series2 ? reports::plotted(*shots.series2) : faces::PlottedShots();
    const auto known = XLogicUser::fetchIfExists(options_.archerUUID);
    // If the archer cannot be fetched, the current user stands in, since the group thresholds and
    // the plots by slot are made for an archer.
    const auto archer = known ? known : fetchCurrentUser();
    if (type_.id == "shotFacePlot")
        return std::make_shared<XDisplayAnalysisFacePlot>(
            XDisplayAnalysisFacePlot::Options{.shotData1 = first,
                                              .shotData2 = second,
                                              .shotStyle1 = styles[0],
                                              .shotStyle2 = styles[1],
                                              .pixelDiameter = 300,
                                              .isZoomable = true,
                                              .doClusterAnalysis = report_.doClusterAnalysis(),
                                              .thresholds = GroupThresholds::of(*archer)});
    const faces::FacePlotBySlot::Options options{.archer = archer,
                                                 .shotData1 = first,
                                                 .shotData2 = second,
                                                 .shotStyle1 = styles[0],
                                                 .shotStyle2 = styles[1],
                                                 .isZoomable = true};
    if (type_.id == "shotByEndFacePlot") return std::make_shared<XDisplayAnalysisFacePlotByEnd>(options);
    // Any other type that is not drawn as bars ends here, so a new kind of plot needs its own case
    // above, or it is drawn by number.
    return std::make_shared<XDisplayAnalysisFacePlotByNumber>(options);
}

// Bars pass the key of a period, which is added to the description; plots leave it empty. From the
// top come the description in a frame, the explanation if the type has one, and the legend.
void XDisplayAnalysisGraphicTwo::explainBelow(double y, const std::array<int, 2>& shotCounts,
                                              const std::array<ShotStyle, 2>& styles,
                                              const std::string& periodKey) {
    const auto column = appendItem<XDLayoutVertical>({.maxWidth = options_.maxWidth,
                                                      .yItemGap = 8,
                                                      .alignmentHorizontally = XDLayoutVertical::justifyLeft},
                                                     {.y = y});
    const auto box = column->appendItem<XDLayoutVertical>(
        {.maxWidth = options_.maxWidth - 10,
         .frameStyle = {true, {"ORANGE_LIGHT", .8}, {"GRAY_DARK", 1}, {5, 5, 4, 4}},
         .alignmentHorizontally = XDLayoutVertical::justifyLeft},
        {.xInset = 5});
    const std::string description = type_.description() + (periodKey.empty() ? "" : ' ' + tr(periodKey));
    box->appendItem(newSplaination({.text = description, .width = box->availableContentWidth()}));
    if (const std::string explanation = type_.explanation(); !explanation.empty())
        column->appendItem(newSplaination({.text = explanation, .width = options_.maxWidth - 20}),
                           {.xInset = 10});
    // These two choose the key for the legend: a manager that is not local gives the oldest-only
    // text, a local one the newest-only text for plots and none for bars.
    const bool isLocal = (*options_.reportMgr)->isLocal(),
               isPlot = type_.graph == AnalysisType::Graph::FacePlot;
    column->appendItem<XDisplayAnalysisLegend>({.maxWidth = options_.maxWidth,
                                                .reportItem = *options_.reportItem,
                                                .shotCounts = shotCounts,
                                                .shotStyles = styles,
                                                .fullKey = !isLocal ? "utilsAnalysisOldestOnly"
                                                           : isPlot ? "utilsAnalysisNewestOnly"
                                                                    : nullptr});
    column->toBack();  // a magnified face covers it
}

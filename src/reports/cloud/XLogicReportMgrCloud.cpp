/*
 * Has the cloud service answer the questions and turns its JSON replies into the result types that
 * the local manager also delivers. A report travels as JSON text from optionsOf, together with the
 * id of the face group or round type that Focus picks. Each question supplies a small function
 * that reads the reply, and handing wraps it and the answer into the handlers for the request.
 * Except for round details, a request function that returns false leads to failed at once. At the
 * end, newReportManager decides whether this manager or the local one is used.
 */
#include "reports/cloud/XLogicReportMgrCloud.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/edition.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "reports/inside/options.h"

using namespace reports;

namespace {

// With the service's names, and without flags that are false.
Json recordOf(const AnalysisType& type) {
    const AnalysisNeeds& needs = type.needs;
    // Each graph other than Bars is sent as a face plot.
    Json record{{"id", type.id},
                {"name", type.name()},
                {"description", type.description()},
                {"buttonText", type.buttonText()},
                {"buttonType", type.graph == AnalysisType::Graph::Bars ? "BAR_GRAPH" : "FACE_PLOT"}};
    const std::pair<const char*, bool> flags[] = {{"isRoundCentric", needs.isRoundCentric},
                                                  {"requiresCompleteRounds", needs.requiresCompleteRounds},
                                                  {"requiresFacePlot", needs.requiresFacePlot},
                                                  {"requiresNumberedArrows", needs.requiresNumberedArrows},
                                                  {"requiresFacesWithSpots", needs.requiresFacesWithSpots},
                                                  {"requiresMetrics", needs.metricTypeRequired.has_value()},
                                                  {"groupByEndUUID", needs.groupByEndUUID},
                                                  {"allowClusterAnalysis", needs.allowClusterAnalysis},
                                                  {"isCloudOnly", needs.isCloudOnly}};
    for (const auto& [name, holds] : flags)
        if (holds) record[name] = true;
    // The flag requiresMetrics says only that a metric is needed; this member says which one.
    if (needs.metricTypeRequired) record["metricTypeRequired"] = stored(*needs.metricTypeRequired);
    // Without a setup measurement the whole member is left out, rather than sent with an empty
    // subType.
    if (!needs.setupMeasurement.empty())
        record["advancedMetrics"] = {{"logEntryType", stored(XEnumLogEntryType::EQUIP_CONFIG_METRIC)},
                                     {"subType", needs.setupMeasurement}};
    if (const std::string explanation = type.explanation(); !explanation.empty())
        record["splaination"] = explanation;
    return record;
}

std::string optionsOf(const XLogicReport& report) {
    // Works on a copy, so the report keeps its own options. Setting the analysis comes first for a
    // reason: it turns a null value into an object, while erasing a key from null would throw.
    Json options = report.options();
    options["analysis"] = recordOf(report.getAnalysisType());
    // A filter that is not set must not reach the service with leftover options. Erasing a key
    // that is absent does nothing.
    for (const Dimension each : dimensions)
        if (!report.filter(each)) options.erase(std::string(rowOf(each).included));
    options.erase("limits");  // older versions stored the limits of their last question
    if (report.hasLimits()) {
        // The bounds are worked out anew for each question. Those that are absent get no member:
        // with a shot limit of 300 alone, limits is {"shotLimit": 300}, and with no bound at all
        // it is an empty object.
        Json& limits = options["limits"] = Json::object();
        const auto bounds = utilsLimits::fetchLimits(report.getLimitData());
        if (bounds.timeLowerBound) limits["timeLowerBound"] = *bounds.timeLowerBound;
        if (bounds.timeUpperBound) limits["timeUpperBound"] = *bounds.timeUpperBound;
        if (bounds.shotLimit) limits["shotLimit"] = *bounds.shotLimit;
    }
    return jsonText(options);
}

// What a report is about: its id, and the kind as the word the service expects. If both ids are
// set, the face group wins.
struct Focus {
    explicit Focus(const XLogicReport& report)
        : isFaceGroup(report.faceGroupUUID.has_value()), type(isFaceGroup ? "FACEGROUP" : "ROUNDTYPE") {
        const auto& id = isFaceGroup ? report.faceGroupUUID : report.roundTypeUUID;
        // This leaves the calling method as an exception before a request is made, so no handler
        // of the answer is called.
        if (!id) throw Error("report is neither faceGroup nore roundType based.");
        uuid = *id;
    }
    // Must stay above type, because members are initialised in the order of their declaration and
    // type is chosen by isFaceGroup.
    bool isFaceGroup;
    std::string_view type;
    Uuid uuid;
};

// Passes the service's reply to `take`, which calls a handler of the answer.
template <class... Results>
Replies handing(const Answer<Results...>& answer, auto take) {
    return {*answer.owner,
            {.ok = [take, answer](const Json& reply) { take(reply, answer); },
             .failed =
                 [answer](const Json*) {
                     answer.failed();
                     return false;
                 }}};
}

// If the reply lacks this member, it is read as an empty object, and the question still counts as
// answered.
template <class Result>
Result partOf(const Json& reply, const char* name) {
    return fromJson<Result>(member<Json>(reply, name).value_or(Json::object()));
}

}  // namespace

const char* XLogicReportMgrCloud::whyNot() const {
    // The client is asked about its keys only if the device is connected; otherwise the missing
    // account is the reason.
    return utilsCloudState::fetchIsDeviceConnected() ? cloudClient().whyNoKeys() : "cloudAccountOnlyFeature";
}

void XLogicReportMgrCloud::fetchFaceGroupCounts(const Uuid& archer, Answer<FaceGroupCounts> answer) {
    const auto take = [](const Json& reply, auto& to) { to.ok(partOf<FaceGroupCounts>(reply, "countMap")); };
    // If the request function returns false, the answer fails right here, before this method
    // returns.
    if (!utilsCloud::fetchFaceGroupCounts(archer, answer.isAwaited, handing(answer, take))) answer.failed();
}

void XLogicReportMgrCloud::fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts> answer) {
    const auto take = [](const Json& reply, auto& to) { to.ok(partOf<RoundTypeCounts>(reply, "countMap")); };
    if (!utilsCloud::fetchRoundTypeCounts(archer, answer.isAwaited, handing(answer, take))) answer.failed();
}

void XLogicReportMgrCloud::fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport& report,
                                                      Answer<RoundTypeStatistics> answer) {
    // For a report about a round type, updateReportCounts makes the same request but reads the
    // member counts of the reply, where this reads countMap.
    const auto take = [](const Json& reply, auto& to) {
        to.ok(partOf<RoundTypeStatistics>(reply, "countMap"));
    };
    if (!utilsCloud::fetchReportRoundTypeCounts(archer, Focus(report).uuid, optionsOf(report),
                                                handing(answer, take)))
        answer.failed();
}

void XLogicReportMgrCloud::updateReportCounts(const Uuid& archer, const XLogicReport& report,
                                              Answer<ReportCounts, std::optional<ConstraintSpace>> answer) {
    const Focus focus(report);
    const auto take = [](const Json& reply, auto& to) {
        // The constraint space is optional: if it is missing, null or not an object, the counts
        // are delivered without it.
        const auto space = member<Json>(reply, "constraintSpace");
        to.ok(partOf<ReportCounts>(reply, "counts"),
              space && space->is_object() ? std::optional(fromJson<ConstraintSpace>(*space)) : std::nullopt);
    };
    // Both request functions have the same signature, so one call below serves either kind of
    // report.
    const auto ask =
        focus.isFaceGroup ? utilsCloud::fetchReportFaceGroupCounts : utilsCloud::fetchReportRoundTypeCounts;
    if (!ask(archer, focus.uuid, optionsOf(report), handing(answer, take))) answer.failed();
}

void XLogicReportMgrCloud::fetchShotData(const Uuid& archer, const XLogicReport& report,
                                         Answer<Ptr<const ReportShots>> answer) {
    // One request serves both kinds of report, so the service is told the type along with the id.
    const Focus focus(report);
    const auto take = [](const Json& reply, auto& to) {
        // Here the whole reply is the record, not a named member of it. Receivers share one
        // constant object.
        to.ok(std::make_shared<const ReportShots>(fromJson<ReportShots>(reply)));
    };
    if (!utilsCloud::fetchShotData(archer, focus.uuid, focus.type, optionsOf(report), handing(answer, take)))
        answer.failed();
}

// Takes the same way as fetchShotData, with the digest as the whole reply.
void XLogicReportMgrCloud::fetchReportDigest(const Uuid& archer, const XLogicReport& report,
                                             Answer<Ptr<const ReportDigest>> answer) {
    const Focus focus(report);
    const auto take = [](const Json& reply, auto& to) {
        to.ok(std::make_shared<const ReportDigest>(fromJson<ReportDigest>(reply)));
    };
    if (!utilsCloud::fetchReportDigest(archer, focus.uuid, focus.type, optionsOf(report),
                                       handing(answer, take)))
        answer.failed();
}

void XLogicReportMgrCloud::fetchRoundDetails(const Uuid& round, Answer<Ptr<XLogicRound>> answer) {
    utilsCloud::fetchRoundDetails(round, handing(answer, [](const Json& reply, auto& to) {
                                      // A reply without a round is passed on as null, not as an
                                      // empty object, and ends in failed if no round can be made
                                      // from it.
                                      const auto record = member<Json>(reply, "round").value_or(Json());
                                      const auto read = XLogicRound::populateFauxRound(record);
                                      read ? to.ok(read) : to.failed();
                                  }));
}

Ptr<ReportManager> reports::newReportManager() {
    // The Coach edition uses the service even if the device is not the active master. An active
    // master without a service gets the local manager, whose whyNot then gives the reason.
    const bool isUsed = edition() == Edition::Coach || utilsCloudState::isActiveMaster();
    if (isUsed && utilsCloudState::hasService()) return std::make_shared<XLogicReportMgrCloud>();
    return std::make_shared<XLogicReportMgrLocal>();
}

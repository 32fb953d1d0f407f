/*
 * Keeps a report's options together with the answers last computed for them: counts or statistics,
 * what the filters can offer, and a graph. `json_` holds the stored form, while members such as
 * `counts_`, `statistics_` and `space_` hold the same answers parsed, so both have to change
 * together. A changed option drops the graph, drops all answers or marks the counts as dirty,
 * depending on what it affects. `save` writes the report's columns, `saveResults` just the
 * answers; the graph has a column that is read and written apart from both.
 */
#include "reports/XLogicReport.h"

#include <algorithm>

#include "base/Error.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/queries.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/inside/options.h"
#include "reports/limits.h"

using namespace reports;

namespace {

struct RestrictionRow {
    const char* option;
    bool (*isRequired)(const AnalysisNeeds&);
};
// `rowOf` uses the value of a `Restriction` as the index, so the rows must stay in the order of
// that enum.
constexpr RestrictionRow restrictionRows[] = {
    {option::onlyNumbers, [](const AnalysisNeeds& needs) { return needs.requiresNumberedArrows; }},
    {option::onlyCompleteRounds, [](const AnalysisNeeds& needs) { return needs.requiresCompleteRounds; }},
    {option::onlyMetrics, [](const AnalysisNeeds& needs) { return needs.metricTypeRequired.has_value(); }},
};
const RestrictionRow& rowOf(XLogicReport::Restriction which) {
    return restrictionRows[std::size_t(which)];
}

// `kind` becomes part of the query's text, so it has to be a column's name written in code; the
// archer is bound as a value. `subject` must be the member that belongs to the same column.
std::vector<Ptr<XLogicReport>> reportsOf(const Uuid& archer, const std::string& kind,
                                         std::optional<Uuid> XLogicReport::*subject) {
    auto reports =
        load<XLogicReport>("archerUUID=:archer AND " + kind + R"( IS NOT NULL ORDER BY "index", rowid)",
                           {{"archer", archer}}, Sharing::Shared);
    // Leaves out reports with an unreadable subject.
    std::erase_if(reports, [&](const auto& report) { return !((*report).*subject); });
    return reports;
}

// The report is not saved here; the caller still has to give it a subject, without which `save`
// throws.
Ptr<XLogicReport> newReport(const Uuid& archer, std::string name) {
    auto report = create<XLogicReport>();
    report->archerUUID = archer;
    report->name = std::move(name);
    report->setAnalysisType(analysisTypes().front());
    return report;
}

constexpr const char* stampName(const XLogicReport& report) {
    return report.faceGroupUUID ? "faceGroupUpdateTime" : "roundTypeUpdateTime";
}

}  // namespace

XLogicReport::XLogicReport() : json_(std::make_shared<Stored>()) {}

const Json& XLogicReport::options() const {
    return json_->options;
}

// Equal options return early, so the answers survive. Otherwise the graph goes, while the counts
// stay readable but are marked as dirty.
void XLogicReport::restoreOptions(const Json& earlier) {
    if (json_->options == earlier) return;
    json_->options = earlier;
    dropGraph();
    setCountsDirty();
    save();
}

Ptr<XLogicReport> XLogicReport::about(const XLogicFaceGroup& faceGroup, const Uuid& archer,
                                      std::string name) {
    auto report = newReport(archer, std::move(name));
    report->faceGroupUUID = faceGroup.uuid;
    return report;
}

Ptr<XLogicReport> XLogicReport::about(const XLogicRoundType& roundType, const Uuid& archer,
                                      std::string name) {
    auto report = newReport(archer, std::move(name));
    report->roundTypeUUID = roundType.uuid;
    return report;
}

std::vector<Ptr<XLogicReport>> XLogicReport::fetchAllFaceGroupReportsForArcher(const Uuid& archer) {
    return reportsOf(archer, "faceGroupUUID", &XLogicReport::faceGroupUUID);
}

std::vector<Ptr<XLogicReport>> XLogicReport::fetchAllRoundTypeReportsForArcher(const Uuid& archer) {
    return reportsOf(archer, "roundTypeUUID", &XLogicReport::roundTypeUUID);
}

// The column `serverGraphData` is left out on purpose of this list: `readGraph` and `storeGraph`
// handle it, so that loading and saving a report do not carry the graph along.
void XLogicReport::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("name", name);
    column("index", index);
    column("faceGroupUUID", faceGroupUUID, Once);
    column("roundTypeUUID", roundTypeUUID, Once);
    column("options", json_->options);
    column("serverCounts", json_->counts);
    column("serverConstraintSpace", json_->constraintSpace);
}

void XLogicReport::loaded() {
    if (!json_->options.is_object()) json_->options = Json::object();
    if (json_->counts.is_object()) {
        // One column holds two kinds of answers, and the subject decides which: counts for a face
        // group, statistics for a round type.
        if (faceGroupUUID) counts_ = fromJson<ReportCounts>(json_->counts);
        // `setCounts` stores `parts` as an extra key beside the converted counts, so it is read
        // back separately.
        if (counts_) counts_->parts = member<std::string>(json_->counts, "parts").value_or("");
        if (!faceGroupUUID) statistics_ = fromJson<RoundTypeStatistics>(json_->counts);
    }
    if (json_->constraintSpace.is_object()) space_ = fromJson<ConstraintSpace>(json_->constraintSpace);

    const auto analysis = member<std::string>(json_->options, option::analysisId);
    if (analysis && findAnalysisType(*analysis)) return;
    // An id that is no longer known takes its answers with it. With no id at all they stay; in
    // both cases the report gets the default analysis and is saved.
    if (analysis) dropAnswers();
    setAnalysisType(analysisTypes().front());
    save();
}

// Both checks come before anything is written, so a report without a subject or an archer does not
// reach the table.
void XLogicReport::save() {
    if (!faceGroupUUID && !roundTypeUUID)
        throw Error("faceGroup or roundType is a required option to XLogicReport");
    if (archerUUID.isEmpty()) throw Error("archer is a required option to XLogicReport");
    json_->options.erase("analysis");  // which the service may have left there
    XLogicSyncable::save();
}

// Answers may only be stored beside their own options. The stored ones can differ if the service has changed
// them or if these are not saved yet, and the report may be deleted.
bool XLogicReport::isAsStored() const {
    if (isReadOnly) return false;
    // A deleted report yields no row, and an empty result equals no options.
    return db().first<Json>("SELECT options FROM report WHERE uuid=:uuid", {{"uuid", uuid}}) ==
           json_->options;
}

// Updates two columns directly, so options that have not been saved are not written along with the
// answers. If the stored options differ, nothing is written and the answers stay in memory.
void XLogicReport::saveResults() {
    if (isAsStored())
        db().run("UPDATE report SET serverCounts=:counts, serverConstraintSpace=:space WHERE uuid=:uuid",
                 {{"counts", json_->counts}, {"space", json_->constraintSpace}, {"uuid", uuid}});
}

void XLogicReport::setIndex(int place) {
    // Saves just the reports that really move: setting 3 on a report at 3 writes nothing.
    if (std::exchange(index, place) != place) save();
}

Ptr<XLogicFaceGroup> XLogicReport::faceGroup() const {
    return XLogicFaceGroup::fetchFaceGroupIfExists(faceGroupUUID);
}

Ptr<XLogicRoundType> XLogicReport::roundType() const {
    return XLogicRoundType::fetchRoundTypeIfExists(roundTypeUUID);
}

// The analysis type and what it asks for

const AnalysisType& XLogicReport::getAnalysisType() const {
    const auto* chosen =
        findAnalysisType(member<std::string>(json_->options, option::analysisId).value_or(""));
    return chosen ? *chosen : analysisTypes().front();
}

// Drops the graph, which was made for another analysis, but leaves the counts alone. It does not
// save; that is up to the caller.
void XLogicReport::setAnalysisType(const AnalysisType& type) {
    if (member<std::string>(json_->options, option::analysisId) == type.id) return;
    json_->options[option::analysisId] = type.id;
    dropGraph();
}

// The analysis outweighs the option: with "roundScoreByTime", `onlyCompleteRounds` counts as on
// even if false is stored.
bool XLogicReport::isRestricted(Restriction which) const {
    return isRestrictionLocked(which) || isOn(json_->options, rowOf(which).option);
}

bool XLogicReport::isRestrictionLocked(Restriction which) const {
    return rowOf(which).isRequired(getAnalysisType().needs);
}

// Stores the choice even while it is locked; it takes effect again under an analysis that does not
// demand it.
void XLogicReport::restrict(Restriction which, bool isOn) {
    json_->options[rowOf(which).option] = isOn;
}

bool XLogicReport::canDoClusterAnalysis() const {
    return getAnalysisType().needs.allowClusterAnalysis;
}

// A stored true survives a change to an analysis without clusters and is ignored meanwhile.
bool XLogicReport::doClusterAnalysis() const {
    return canDoClusterAnalysis() && isOn(json_->options, option::doClusterAnalysis);
}

void XLogicReport::setDoClusterAnalysis(bool isOn) {
    json_->options[option::doClusterAnalysis] = isOn;
    save();
}

bool XLogicReport::isIncludeSampleData() const {
    // Without a stored choice the samples are included, provided that there are some.
    return member<bool>(json_->options, option::includeSampleData).value_or(true) && hasSampleData();
}

void XLogicReport::setIncludeSampleData(bool isOn) {
    json_->options[option::includeSampleData] = isOn;
}

// Its limit

utilsLimits::LimitData XLogicReport::getLimitData() const {
    // A missing limit reads as "all", and so does an id that `findLimit` does not know; the stored
    // times are handed out in either case.
    const Json stored = member<Json>(json_->options, option::limitData).value_or(Json::object());
    const Limit* limit = findLimit(member<std::string>(stored, "id").value_or("all"));
    return {std::string(limit ? limit->id : "all"), member<std::int64_t>(stored, "startTimeStamp"),
            member<std::int64_t>(stored, "endTimeStamp")};
}

void XLogicReport::setLimitData(const utilsLimits::LimitData& limit) {
    Json& stored = json_->options[option::limitData];
    if (!stored.is_object()) stored = Json::object();
    stored["id"] = limit.id;
    if (limit.startTimeStamp) stored["startTimeStamp"] = *limit.startTimeStamp;  // else they stay
    if (limit.endTimeStamp) stored["endTimeStamp"] = *limit.endTimeStamp;
    // The counts are not marked here; `areCountsDirty` notices by itself when the lower bound has
    // moved.
    dropGraph();
}

bool XLogicReport::hasLimits() const {
    return getLimitData().id != "all";
}

std::string XLogicReport::fetchLimitConstraintDisplayString() const {
    // Can do without a null check because `getLimitData` replaces unknown ids by "all", which must
    // therefore remain in the list of limits.
    return findLimit(getLimitData().id)->name();
}

// One round or end-set alone

namespace {

struct Confinement {
    const char* option;
    // A reference, so a `Confinement` must not outlive the call that it is made for.
    const Uuid& uuid;
    std::string name;
    std::int64_t date;
};

// Compares the uuid alone: choosing the same round again keeps the answers, even if its name or
// date has changed since.
bool confine(Json& options, const Confinement& to) {  // false: they already are
    Json& stored = options[to.option];
    if (member<std::string>(stored, "uuid") == to.uuid.text()) return false;
    stored = {{"uuid", to.uuid.text()}, {"name", to.name}, {"timeStamp", to.date}};
    return true;
}

}  // namespace

void XLogicReport::setSelectedRound(const XLogicRound& round) {
    const std::string name = round.roundType ? round.roundType->getDisplayString() : "";
    // Answers about other shots are worthless now, so they are cleared, and the new choice is
    // saved with them.
    if (confine(json_->options, {option::selectedRound, round.uuid, name, round.minDate})) clearServerState();
}

void XLogicReport::setSelectedEndSet(const XLogicSet& set) {
    if (confine(json_->options, {option::selectedEndSet, set.uuid, set.getDisplayString(), set.date}))
        clearServerState();
}

std::optional<std::string> XLogicReport::fetchSelectedRoundOrEndSetDisplayString() const {
    // If both are stored, the round is the one shown.
    for (const char* which : {option::selectedRound, option::selectedEndSet})
        if (const auto stored = member<Json>(json_->options, which))
            return member<std::string>(*stored, "name").value_or("") + "\n  - " +
                   utilsDate::formatted(member<std::int64_t>(*stored, "timeStamp").value_or(0),
                                        utilsDate::dayPattern);
    return {};
}

// The answers last computed

std::optional<std::int64_t> XLogicReport::countsUpdateTime() const {
    return member<std::int64_t>(json_->counts, "updateTime");
}

// Missing counts are dirty, as are counts from another window. With "the past 7 days", the bound
// stored yesterday differs from today's. Without a lower bound, both sides are empty and equal.
bool XLogicReport::areCountsDirty() const {
    const bool isOfThisWindow = member<std::int64_t>(json_->counts, "timeLowerBound") ==
                                utilsLimits::fetchLimits(getLimitData()).timeLowerBound;
    return member<bool>(json_->counts, "isDirty").value_or(true) || !isOfThisWindow;
}

void XLogicReport::setCountsDirty() {
    if (hasCounts()) json_->counts["isDirty"] = true;
}

// With a stored stamp of 1000, a latest change of 1000 gives true. One of 2000 marks the counts,
// stores 2000 and gives false; asked again with 2000 it gives true though the mark remains, so
// `areCountsDirty` decides whether to count anew. An unknown latest change gives false.
bool XLogicReport::checkUpdateTime(std::optional<std::int64_t> latestChange) {
    if (!hasCounts()) return false;
    if (latestChange && member<std::int64_t>(json_->counts, stampName(*this)) == latestChange) return true;
    setCountsDirty();
    json_->counts[stampName(*this)] = latestChange ? Json(*latestChange) : Json();
    return false;
}

// Replaces the stored counts as a whole, so no key of earlier ones is left. The graph is dropped
// because it belongs to those. The counts themselves wait for `saveResults` or `save`.
void XLogicReport::holdCounts(Json&& counts, std::optional<std::int64_t> latestChange) {
    dropGraph();
    counts["updateTime"] = Clock::epoch();
    counts["isDirty"] = false;
    if (const auto bound = utilsLimits::fetchLimits(getLimitData()).timeLowerBound)
        counts["timeLowerBound"] = *bound;  // tomorrow, "the past 7 days" begin later
    if (latestChange) counts[stampName(*this)] = *latestChange;
    json_->counts = std::move(counts);
}

void XLogicReport::setCounts(const ReportCounts& counts, std::int64_t latestChange) {
    Json stored = toJson(counts);
    if (!counts.parts.empty()) stored["parts"] = counts.parts;
    holdCounts(std::move(stored), latestChange);
    counts_ = counts;
}

void XLogicReport::setStatistics(const RoundTypeStatistics& statistics,
                                 std::optional<std::int64_t> latestChange) {
    holdCounts(toJson(statistics), latestChange);
    statistics_ = statistics;
}

void XLogicReport::setConstraintSpace(const std::optional<ConstraintSpace>& space) {
    const auto filters = [this] {
        ByDimension<std::optional<std::vector<Uuid>>> all;
        for (const Dimension which : dimensions) all[which] = filter(which);
        return all;
    };
    // What `filter` returns can depend on the space, so the filters are noted before it changes.
    // The cached lists must be reset before the second look; if the filters then differ, the
    // counts were made with other ones and become dirty.
    const auto counted = filters();
    space_ = space;
    json_->constraintSpace = space ? toJson(*space) : Json();
    for (auto& list : available_) list.reset();
    if (filters() != counted) setCountsDirty();
    completeComparison();
}

bool XLogicReport::offers(const ConstraintSpace& space) const {
    return json_->constraintSpace == toJson(space);
}

// Clears the stored and the parsed form together, or a getter could still show what is gone. Apart
// from the graph's column, this changes memory only.
void XLogicReport::dropAnswers() {
    json_->counts = nullptr;
    counts_.reset();
    statistics_.reset();
    json_->constraintSpace = nullptr;
    dropGraph();
}

void XLogicReport::clearServerState() {
    dropAnswers();
    save();
}

// The graph may be large, so it is only read when it is shown.

void XLogicReport::readGraph() {
    // Reads once. The setters and `dropGraph` set the flag too, so that a later fetch does not
    // replace a newer graph with the stored one.
    if (std::exchange(isGraphRead_, true)) return;
    const auto stored =
        db().first<Json>("SELECT serverGraphData FROM report WHERE uuid=:uuid", {{"uuid", uuid}});
    if (!stored || !stored->is_object()) return;
    // The key "shotData1" tells shots from a digest; so at most one of `shots_` and `digest_` is
    // set.
    if (stored->contains("shotData1"))
        shots_ = std::make_shared<ReportShots>(fromJson<ReportShots>(*stored));
    else
        digest_ = std::make_shared<ReportDigest>(fromJson<ReportDigest>(*stored));
}

Ptr<const ReportDigest> XLogicReport::fetchDigest() {
    readGraph();
    return digest_;
}

Ptr<const ReportShots> XLogicReport::fetchShots() {
    readGraph();
    return shots_;
}

// `digest` must not be null if it is to be stored, as it is dereferenced then. The same goes for
// `setShots`.
void XLogicReport::setDigest(Ptr<const ReportDigest> digest, bool doPersist) {
    isGraphRead_ = true;
    shots_.reset();
    digest_ = std::move(digest);
    if (doPersist) storeGraph(toJson(*digest_));
}

void XLogicReport::setShots(Ptr<const ReportShots> shots, bool doPersist) {
    isGraphRead_ = true;
    digest_.reset();
    shots_ = std::move(shots);
    if (doPersist) storeGraph(toJson(*shots_));
}

void XLogicReport::dropGraph() {
    isGraphRead_ = true;
    digest_.reset();
    shots_.reset();
    storeGraph({});
}

void XLogicReport::storeGraph(const Json& graph) {
    // Clearing is allowed even when the stored options differ, since no graph fits any options.
    // Writing one needs matching options, or it would later be shown for the wrong ones.
    if (isNew() || isReadOnly || (!graph.is_null() && !isAsStored())) return;
    // `IS NOT` also compares with NULL, where `<>` would match no row; a graph that is already
    // stored is not written again.
    db().run("UPDATE report SET serverGraphData=:graph WHERE uuid=:uuid AND serverGraphData IS NOT :graph",
             {{"graph", graph}, {"uuid", uuid}});
}

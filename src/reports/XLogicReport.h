#pragma once

#include <array>
#include <functional>

#include "base/json.h"
#include "base/time/utilsLimits.h"
#include "data/XLogicSyncable.h"
#include "reports/AnalysisType.h"
#include "reports/results.h"

class XLogicFaceGroup;
class XLogicLogEntry;
class XLogicRound;
class XLogicRoundType;
class XLogicSet;

// An archer's saved question: which shots, which analysis, and the answer last computed. It is about the
// shots on one face group, or about whole rounds of one round type.
class XLogicReport final : public XLogicSyncable {
public:
    using Dimension = reports::Dimension;
    enum class Restriction { OnlyNumbers, OnlyCompleteRounds, OnlyMetrics };
    using Comparison = reports::Comparison;

    XLogicReport();
    // A new report with the default analysis. It has no row in the database until it is saved.
    static Ptr<XLogicReport> about(const XLogicFaceGroup&, const Uuid& archer, std::string name = "");
    static Ptr<XLogicReport> about(const XLogicRoundType&, const Uuid& archer, std::string name = "");
    static std::vector<Ptr<XLogicReport>> fetchAllFaceGroupReportsForArcher(const Uuid&);  // by `index`
    static std::vector<Ptr<XLogicReport>> fetchAllRoundTypeReportsForArcher(const Uuid&);

    const char* table() const override { return "report"; }
    void save() override;
    void saveResults();  // only the answers, and not for the service, which has its own

    const std::string& getDisplayString() const { return name; }
    void setIndex(int);  // saves the report if the index changes

    Ptr<XLogicFaceGroup> faceGroup() const;  // nullptr: it is about a round type
    Ptr<XLogicRoundType> roundType() const;

    // The following functions save the report only where a comment says so.
    const reports::AnalysisType& getAnalysisType() const;
    void setAnalysisType(const reports::AnalysisType&);
    bool isRestricted(Restriction) const;
    bool isRestrictionLocked(Restriction) const;  // the analysis type requires it
    void restrict(Restriction, bool);
    bool canDoClusterAnalysis() const;
    bool doClusterAnalysis() const;
    void setDoClusterAnalysis(bool);   // saves
    bool isIncludeSampleData() const;  // false if there is no sample data
    void setIncludeSampleData(bool);

    utilsLimits::LimitData getLimitData() const;  // "all": no limit
    void setLimitData(const utilsLimits::LimitData&);
    bool hasLimits() const;
    std::string fetchLimitConstraintDisplayString() const;

    // The filters. Each item that a filter offers is included until the archer switches it off. Without a
    // constraint space, they offer nothing and are valid.
    struct Item {
        Uuid uuid;
        std::string displayString;
        int shotCount = 0, numberedCount = 0;  // without any filter
    };
    std::vector<Item> availableItems(Dimension) const;
    bool isIncluded(Dimension, const Uuid&) const;
    void include(Dimension, const Uuid&, bool);              // saves setups, scoring styles and round types
    void showOnly(const std::optional<Uuid>& scoringStyle);  // for reports about a round type; none: all
    // The items to which the shots must belong; none: the filter passes all.
    std::optional<std::vector<Uuid>> filter(Dimension) const;
    bool hasExclusions(Dimension which) const { return filter(which).has_value(); }
    int shotsInScope(Dimension, const Uuid&) const;              // after all filters
    std::string constraintDisplayString(Dimension) const;        // what is included, and what is not
    std::optional<std::string> fetchErrorText(Dimension) const;  // none: the choice is valid

    // The comparison. The choices for one kind are kept while another kind is selected.
    Comparison getComparisonSelected() const;
    void selectComparison(Comparison);
    bool doesDoComparison() const { return getComparisonSelected() != Comparison::NONE; }
    // At first the first two that are available; none while another comparison is selected.
    std::array<std::optional<Item>, 2> fetchComparisonEquipConfigs() const;
    void setComparisonEquipConfigs(const std::array<std::optional<Uuid>, 2>&);
    struct ChangeComparison {
        Ptr<XLogicLogEntry> change;  // nullptr: none is chosen, or it was deleted
        int daysBefore = 30, daysAfter = 30;
    };
    ChangeComparison fetchComparisonChangeBeforeAfter() const;
    void setComparisonChangeBeforeAfter(const ChangeComparison&);
    std::string fetchComparisonDisplayString() const;

    // Limit the report to one round or end-set. A change drops the answers and saves.
    void setSelectedRound(const XLogicRound&);
    void setSelectedEndSet(const XLogicSet&);
    std::optional<std::string> fetchSelectedRoundOrEndSetDisplayString() const;  // none: it is not limited

    const Json& options() const;  // all these choices, as they are stored and sent to the service
    void restoreOptions(const Json& earlier);  // if they differ: saves them, and the counts are dirty
    bool isConstraintsValid() const;
    bool isComparisonsValid() const;
    bool isValid() const { return isConstraintsValid() && isComparisonsValid(); }

    // The answers last computed: `counts` for a report about a face group, `statistics` for one about a round
    // type. `latestChange` is the `maxUpdate` of that group or type.
    const std::optional<reports::ReportCounts>& counts() const { return counts_; }
    const std::optional<reports::RoundTypeStatistics>& statistics() const { return statistics_; }
    std::optional<std::int64_t> countsUpdateTime() const;
    bool areCountsDirty() const;
    void setCountsDirty();
    // false: the counts are outdated, and now dirty.
    bool checkUpdateTime(std::optional<std::int64_t> latestChange);
    void setCounts(const reports::ReportCounts&, std::int64_t latestChange);
    void setStatistics(const reports::RoundTypeStatistics&, std::optional<std::int64_t> latestChange);
    void setConstraintSpace(const std::optional<reports::ConstraintSpace>&);
    bool offers(const reports::ConstraintSpace&) const;  // the filters already offer this
    void clearServerState();                             // drops the answers; saves

    // nullptr: the report manager has to compute it.
    Ptr<const reports::ReportDigest> fetchDigest();
    Ptr<const reports::ReportShots> fetchShots();
    void setDigest(Ptr<const reports::ReportDigest>, bool doPersist);
    void setShots(Ptr<const reports::ReportShots>, bool doPersist);

    Uuid archerUUID;
    std::string name;
    int index = 0;
    std::optional<Uuid> faceGroupUUID, roundTypeUUID;  // one of them is set

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    struct Available {
        Uuid uuid;
        int shotCount, numberedCount;
        std::function<std::string()> displayString;
    };
    const std::vector<Available>& available(Dimension) const;
    std::optional<std::vector<Uuid>> inclusions(Dimension) const;  // none: all
    bool isCompared(Dimension) const;                              // compared, and therefore not filtered
    void completeComparison();
    void holdCounts(Json&&, std::optional<std::int64_t> latestChange);
    bool hasCounts() const { return counts_ || statistics_; }
    void dropAnswers();
    bool isAsStored() const;
    void readGraph();
    void dropGraph();
    void storeGraph(const Json&);  // null: none

    struct Stored;
    Ptr<Stored> json_;
    std::optional<reports::ReportCounts> counts_;
    std::optional<reports::RoundTypeStatistics> statistics_;
    std::optional<reports::ConstraintSpace> space_;  // outlasts the stored one for a while
    mutable reports::ByDimension<std::optional<std::vector<Available>>> available_;
    Ptr<const reports::ReportDigest> digest_;
    Ptr<const reports::ReportShots> shots_;
    bool isGraphRead_ = false;
};

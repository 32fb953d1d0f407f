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

// An archer's saved question: which shots, looked at how, and the answer last computed. It is about the shots
// on one face group, or about whole rounds of one round type.
class XLogicReport final : public XLogicSyncable {
public:
    using Dimension = reports::Dimension;
    enum class Restriction { OnlyNumbers, OnlyCompleteRounds, OnlyMetrics };
    using Comparison = reports::Comparison;

    XLogicReport();
    // A new one, looked at in the usual way. It has no row until it is saved.
    static Ptr<XLogicReport> about(const XLogicFaceGroup&, const Uuid& archer, std::string name = "");
    static Ptr<XLogicReport> about(const XLogicRoundType&, const Uuid& archer, std::string name = "");
    static std::vector<Ptr<XLogicReport>> fetchAllFaceGroupReportsForArcher(const Uuid&);  // by `index`
    static std::vector<Ptr<XLogicReport>> fetchAllRoundTypeReportsForArcher(const Uuid&);

    const char* table() const override { return "report"; }
    void save() override;
    void saveResults();  // the answers alone, without a line in the change log: the service has its own

    const std::string& getDisplayString() const { return name; }
    void setIndex(int);  // saves it, if it is another

    Ptr<XLogicFaceGroup> faceGroup() const;  // nullptr: it is about a round type
    Ptr<XLogicRoundType> roundType() const;

    // None of these saves, unless it says so.
    const reports::AnalysisType& getAnalysisType() const;
    void setAnalysisType(const reports::AnalysisType&);
    bool isRestricted(Restriction) const;
    bool isRestrictionLocked(Restriction) const;  // the analysis type requires it
    void restrict(Restriction, bool);
    bool canDoClusterAnalysis() const;
    bool doClusterAnalysis() const;
    void setDoClusterAnalysis(bool);   // saves
    bool isIncludeSampleData() const;  // never without sample data
    void setIncludeSampleData(bool);

    utilsLimits::LimitData getLimitData() const;  // "all": no limit
    void setLimitData(const utilsLimits::LimitData&);
    bool hasLimits() const;
    std::string fetchLimitConstraintDisplayString() const;

    // The filters. An item that a filter offers is included until it is switched off. Without a constraint
    // space they offer nothing, and all is valid.
    struct Item {
        Uuid uuid;
        std::string displayString;
        int shotCount = 0, numberedCount = 0;  // before any filter
    };
    std::vector<Item> availableItems(Dimension) const;
    bool isIncluded(Dimension, const Uuid&) const;
    void include(Dimension, const Uuid&, bool);  // of setups, scoring styles and round types: saves
    void showOnly(const std::optional<Uuid>& scoringStyle);  // of a round type's report; none: all of them
    // Those that its shots must be of; none: whatever there is now. So the shots are asked for, and so it is
    // shown.
    std::optional<std::vector<Uuid>> filter(Dimension) const;
    bool hasExclusions(Dimension which) const { return filter(which).has_value(); }
    int shotsInScope(Dimension, const Uuid&) const;              // after all filters
    std::string constraintDisplayString(Dimension) const;        // what is included, and what is not
    std::optional<std::string> fetchErrorText(Dimension) const;  // none: the choice is valid

    // What is compared. The choices of each comparison stay while another one is selected.
    Comparison getComparisonSelected() const;
    void selectComparison(Comparison);
    bool doesDoComparison() const { return getComparisonSelected() != Comparison::NONE; }
    // Of the available ones, at first the first two; none while another comparison is selected.
    std::array<std::optional<Item>, 2> fetchComparisonEquipConfigs() const;
    void setComparisonEquipConfigs(const std::array<std::optional<Uuid>, 2>&);
    struct ChangeComparison {
        Ptr<XLogicLogEntry> change;  // nullptr: none is chosen, or it is gone
        int daysBefore = 30, daysAfter = 30;
    };
    ChangeComparison fetchComparisonChangeBeforeAfter() const;
    void setComparisonChangeBeforeAfter(const ChangeComparison&);
    std::string fetchComparisonDisplayString() const;

    // Confine it to the shots of one round or end-set. Both save, and drop the answers unless it is the same
    // one.
    void setSelectedRound(const XLogicRound&);
    void setSelectedEndSet(const XLogicSet&);
    std::optional<std::string> fetchSelectedRoundOrEndSetDisplayString() const;  // none: of all

    const Json& options() const;  // all these choices, as they are stored and sent to the service
    void restoreOptions(const Json& earlier);  // and saves them; unless nothing changes, the counts are dirty
    bool isConstraintsValid() const;
    bool isComparisonsValid() const;
    bool isValid() const { return isConstraintsValid() && isComparisonsValid(); }

    // The answers last computed. `latestChange` is that of the shots, as the manager's overview gives it.
    // The first is that of a face group's report, the second that of a round type's.
    const std::optional<reports::ReportCounts>& counts() const { return counts_; }
    const std::optional<reports::RoundTypeStatistics>& statistics() const { return statistics_; }
    std::optional<std::int64_t> countsUpdateTime() const;
    bool areCountsDirty() const;
    void setCountsDirty();
    bool checkUpdateTime(std::optional<std::int64_t> latestChange);  // false: they are older, and dirty now
    void setCounts(const reports::ReportCounts&, std::int64_t latestChange);
    void setStatistics(const reports::RoundTypeStatistics&, std::optional<std::int64_t> latestChange);
    void setConstraintSpace(const std::optional<reports::ConstraintSpace>&);
    bool offers(const reports::ConstraintSpace&) const;  // its filters are made of this one
    void clearServerState();                             // drops the answers; saves

    // nullptr: it must be asked for.
    Ptr<const reports::ReportDigest> fetchDigest();
    Ptr<const reports::ReportShots> fetchShots();
    void setDigest(Ptr<const reports::ReportDigest>, bool doPersist);
    void setShots(Ptr<const reports::ReportShots>, bool doPersist);

    Uuid archerUUID;
    std::string name;
    int index = 0;
    std::optional<Uuid> faceGroupUUID, roundTypeUUID;  // one of them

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
    bool isCompared(Dimension) const;                              // and not filtered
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
    std::optional<reports::ConstraintSpace> space_;  // also for a while after the stored one was dropped
    mutable reports::ByDimension<std::optional<std::vector<Available>>> available_;
    Ptr<const reports::ReportDigest> digest_;
    Ptr<const reports::ReportShots> shots_;
    bool isGraphRead_ = false;
};

#pragma once

#include "base/time/utilsLimits.h"
#include "data/XLogicSyncable.h"
#include "reports/AnalysisType.h"
#include "reports/results.h"

class XLogicEquipConfig;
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
    enum class Comparison { NONE, EQUIPCONFIG, CHANGE_BEFORE_AFTER, PRACTICE_VS_COMPETITION };

    static std::vector<Ptr<XLogicReport>> fetchAllFaceGroupReportsForArcher(const Uuid&);  // by `index`
    static std::vector<Ptr<XLogicReport>> fetchAllRoundTypeReportsForArcher(const Uuid&);

    const char* table() const override { return "report"; }
    const std::string& getDisplayString() const { return name; }
    void setIndex(int);  // saves it, if it is another
    void saveResults();  // without a line in the change log: the service has its own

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
    void setDoClusterAnalysis(bool);  // saves
    bool isIncludeSampleData() const;
    void setIncludeSampleData(bool);

    struct ChangeComparison {
        Ptr<XLogicLogEntry> change;  // nullptr: none is chosen, or it is gone
        int daysBefore = 30, daysAfter = 30;
    };
    Comparison getComparisonSelected() const;
    void selectComparison(Comparison);
    std::array<Ptr<XLogicEquipConfig>, 2> fetchComparisonEquipConfigs() const;
    void setComparisonEquipConfigs(const Ptr<XLogicEquipConfig>&, const Ptr<XLogicEquipConfig>&);
    ChangeComparison fetchComparisonChangeBeforeAfter() const;
    void setComparisonChangeBeforeAfter(const ChangeComparison&);
    std::string fetchComparisonDisplayString() const;

    void setSelectedRound(const XLogicRound&);  // confines it to one; saves
    void setSelectedEndSet(const XLogicSet&);
    std::optional<std::string> fetchSelectedRoundOrEndSetDisplayString() const;

    utilsLimits::LimitData getLimitData() const;
    void setLimitData(const utilsLimits::LimitData&);
    bool hasLimits() const;
    std::string fetchLimitConstraintDisplayString() const;

    // The filters. An item that a filter offers is included until it is switched off.
    struct Item {
        Uuid uuid;
        std::string displayString;
        int shotCount = 0, numberedCount = 0;  // before any filter
    };
    std::vector<Item> availableItems(Dimension) const;
    bool isIncluded(Dimension, const Uuid&) const;
    void include(Dimension, const Uuid&, bool);
    bool hasExclusions(Dimension) const;
    int shotsInScope(Dimension, const Uuid&) const;              // after all filters
    std::string constraintDisplayString(Dimension) const;        // what is included, and what is not
    std::optional<std::string> fetchErrorText(Dimension) const;  // none: the choice is valid

    bool isConstraintsValid() const;
    bool isComparisonsValid() const;
    bool isValid() const;

    // The answers last computed.
    const std::optional<reports::ReportCounts>& counts() const;             // of a face group's report
    const std::optional<reports::RoundTypeStatistics>& statistics() const;  // of a round type's
    std::optional<std::int64_t> countsUpdateTime() const;
    bool areCountsDirty() const;
    void setCountsDirty();
    bool checkUpdateTime(std::optional<std::int64_t> latestChange);  // false: they are older, and dirty now
    void setCounts(reports::ReportCounts, std::int64_t latestChange);
    void setStatistics(reports::RoundTypeStatistics, std::optional<std::int64_t> latestChange);
    void setConstraintSpace(const std::optional<reports::ConstraintSpace>&);
    void clearServerState();  // saves

    std::optional<reports::ReportDigest> fetchDigest() const;  // none: it must be asked for
    std::optional<reports::ReportShots> fetchShots() const;
    void setDigest(const reports::ReportDigest&, bool doPersist);
    void setShots(const reports::ReportShots&, bool doPersist);

    Uuid archerUUID;
    std::string name;
    int index = 0;
    std::optional<Uuid> faceGroupUUID, roundTypeUUID;  // one of them

protected:
    void columns(Columns&) override;
};

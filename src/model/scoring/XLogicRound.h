#pragma once

#include "model/scoring/RoundOptions.h"
#include "model/scoring/XLogicSet.h"

class XLogicEvent;
class XLogicFaceGroup;
class XLogicRoundType;
class XLogicScoringStyle;

// One shooting of a round type. `buildNewRound` makes it, and its event deletes it.
class XLogicRound final : public TotalledRecord {
public:
    static Ptr<XLogicRound> fetchRound(const Uuid&);
    static Ptr<XLogicRound> fetchRoundIfExists(const std::optional<Uuid>&);

    // Read-only and without an event. The first has its `endSets`, their `ends` and their `shots`; nullptr,
    // and a line in the system log, when it cannot be read. The others have no end-sets.
    static Ptr<XLogicRound> populateFauxRound(const Json& serverRecord);
    static std::vector<Ptr<XLogicRound>> fetchMostRecentInstancesOfRoundTypes(const Uuid& archerUUID,
                                                                              int limit, XEnumCategoryType);

    const char* table() const override { return "round"; }
    Ptr<XLogicEvent> event() const;

    std::vector<Ptr<XLogicSet>> endSets() const { return parts<XLogicSet>(); }  // as in the round type
    [[nodiscard]] std::vector<Ptr<XLogicSet>> sortSets(SortOrder) const;        // by date
    Ptr<XLogicSet> findEndSetWithUUID(const Uuid&) const;
    Ptr<XLogicSet> getNextUnshotEndSet(const XLogicSet& current) const;  // nullptr: none, or it is complete
    Ptr<XLogicSet> assertSet(Ptr<XLogicSet>);                            // a new one: stores it as the last
    int fetchSetCount() const { return partCount(); }
    int fetchEndCount() const;

    int shotsTakenCount() const;
    bool isComplete() const;
    bool isNumberedArrows() const;
    bool isShotMetrics() const;
    bool hasPicts() const;
    std::optional<Verdict> fetchMatchSummary() const;         // of an individual match
    std::vector<PlottedShot> getShotArrows() const override;  // those placed on a face
    RoundOptions extractOptionList() const;                   // for shooting another like it

    std::int64_t firstSetDate() const;  // without end-sets: now
    void updateMinMaxDates();

    std::string getDisplayString() const;
    std::string getDateString() const;
    std::string getDateTimeString() const;

    std::int64_t rowid = 0;
    Uuid eventUUID, roundTypeUUID, faceGroupUUID;
    std::optional<Uuid> scoringStyleUUID, matchUUID;
    bool useInsideOut = false;
    std::optional<XEnumMatchOpponentType> matchOpponentTypeEnum;
    std::int64_t minDate = 0, maxDate = 0;  // of its end-sets

    // What this device does not know: a round type of no kind that is called "Unknown", and nullptr for the
    // other two. Without a style its end-sets are locked.
    Ptr<XLogicRoundType> roundType;
    Ptr<XLogicFaceGroup> faceGroup;
    Ptr<XLogicScoringStyle> scoringStyle;

protected:
    void columns(Columns&) override;
    void attached() override;
    void written(RowAction) override;
    void takeFromParts() override;
    void eraseAttachments() override;

private:
    friend class XLogicEvent;
    using TotalledRecord::erase;

    void takeDates();

    bool hasPictsColumn_ = false;
};

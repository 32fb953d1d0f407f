#pragma once

#include "data/enums.h"
#include "model/scoring/TotalledRecord.h"

class XLogicEvent;
class XLogicFaceGroup;
class XLogicRoundType;
class XLogicScoringStyle;
class XLogicSet;
struct RoundOptions;
struct Verdict;

// A round: a round type that is shot at an event. `utilsEvent::buildNewRound` creates it, and its event
// deletes it.
class XLogicRound final : public TotalledRecord {
public:
    static Ptr<XLogicRound> fetchRound(const Uuid&);
    static Ptr<XLogicRound> fetchRoundIfExists(const std::optional<Uuid>&);

    // These are read-only and have no event. The first has everything beneath it that the record contains;
    // nullptr: it cannot be read; the system log has a line. The others have no end-sets.
    static Ptr<XLogicRound> populateFauxRound(const Json& serverRecord);
    static std::vector<Ptr<XLogicRound>> fetchMostRecentInstancesOfRoundTypes(const Uuid& archerUUID,
                                                                              int limit, XEnumCategoryType);

    const char* table() const override { return "round"; }
    Ptr<XLogicEvent> event() const;

    std::vector<Ptr<XLogicSet>> endSets() const;                          // as in the round type
    [[nodiscard]] std::vector<Ptr<XLogicSet>> sortSets(SortOrder) const;  // by date
    Ptr<XLogicSet> findEndSetWithUUID(const Uuid&) const;
    Ptr<XLogicSet> getNextUnshotEndSet(const XLogicSet& current) const;  // nullptr: none, or it is complete
    Ptr<XLogicSet> assertSet(Ptr<XLogicSet>);                            // adds and stores a new one
    int fetchSetCount() const { return partCount(); }
    int fetchEndCount() const;

    int shotsTakenCount() const;
    bool isComplete() const;
    bool isNumberedArrows() const;
    bool isShotMetrics() const;
    bool hasPicts() const;
    std::optional<Verdict> fetchMatchSummary() const;         // none: no individual match
    std::vector<PlottedShot> getShotArrows() const override;  // only those placed on a face
    RoundOptions extractOptionList() const;                   // for another round like it

    std::int64_t firstSetDate() const;  // now if there are none
    std::pair<std::int64_t, std::int64_t> orderInEvent() const;
    void updateMinMaxDates();

    std::string getDisplayString() const;
    std::string getDateString() const;
    std::string getDateTimeString() const;

    std::int64_t rowid = 0;
    Uuid eventUUID, roundTypeUUID, faceGroupUUID;
    std::optional<Uuid> scoringStyleUUID, matchUUID;
    bool useInsideOut = false;
    std::optional<XEnumMatchOpponentType> matchOpponentTypeEnum;
    std::int64_t minDate = 0, maxDate = 0;  // the first and the last date of its end-sets

    // If they are not on this device, `roundType` is one that is called "Unknown", and the other two are
    // nullptr. Without a scoring style, its end-sets are locked.
    Ptr<XLogicRoundType> roundType;
    Ptr<XLogicFaceGroup> faceGroup;
    Ptr<XLogicScoringStyle> scoringStyle;

protected:
    void columns(Columns&) override;
    void attached() override;
    void written(RowAction) override;
    void updateFromParts() override;
    void eraseAttachments() override;

private:
    friend class XLogicEvent;
    using TotalledRecord::erase;

    void takeDates();

    bool hasPictsColumn_ = false;
};

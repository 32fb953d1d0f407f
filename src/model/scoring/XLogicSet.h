#pragma once

#include "data/enums.h"
#include "model/scoring/TotalledRecord.h"

class XLogicDistance;
class XLogicEnd;
class XLogicFace;
class XLogicRound;
class XLogicRoundEnd;
class XLogicRoundSet;
struct Verdict;

// An end-set: the ends of a round that are shot at one distance and face, or the stations of one course.
class XLogicSet final : public TotalledRecord {
public:
    static Ptr<XLogicSet> fetchSetIfExists(const std::optional<Uuid>&);

    const char* table() const override { return "endSet"; }
    Ptr<XLogicRound> round() const;
    std::optional<std::string> whyLocked() const override;

    // Its ends. nullptr: there is no such end.
    std::vector<Ptr<XLogicEnd>> ends() const;  // in any order
    // By number, or by station in 3D; none: in the order that the archer has chosen.
    [[nodiscard]] std::vector<Ptr<XLogicEnd>> sortEnds(std::optional<SortOrder> = {}) const;
    Ptr<XLogicEnd> endNumbered(int) const;
    Ptr<XLogicEnd> findEndWithUUID(const Uuid&) const;
    bool hasShotWithUUID(const Uuid&) const;
    int indexOfEnd(const XLogicEnd&) const;  // from 1

    // The way through its ends. Stations come in the order in which they were shot, then the others.
    Ptr<XLogicEnd> nextEnd(const XLogicEnd&) const;  // in a match not beyond the deciding end
    Ptr<XLogicEnd> lastEnd(const XLogicEnd&) const;  // the previous one
    Ptr<XLogicEnd> currentEnd() const;               // where the archer goes on
    Ptr<XLogicEnd> comingEnd() const;                // the same, or the next one if it is shot
    Ptr<XLogicEnd> fetchFirstEnd() const;
    Ptr<XLogicEnd> fetchFirstIncompleteEnd() const;
    Ptr<XLogicEnd> fetchHighestEndWithShots() const;
    int lastEndOfResult() const;  // its number; a practice session may have further ends, which are not shot

    void populateEnds();      // creates all ends of its layout
    Ptr<XLogicEnd> addEnd();  // adds one, as in a practice session

    // What has been shot.
    Totals fetchScore() const override;  // without the shoot-off of an individual match
    model::SetStatistics fetchStatistics() const;
    int shotsTakenCount() const;
    int shotsTakenViaScoreCard() const;
    bool isComplete() const;
    void markEndsCompleteIfPossible();
    bool hasPicts() const;
    bool canShowFace() const override;
    // Also arrows from the score card, which have no angle.
    std::vector<PlottedShot> getShotArrows() const override;

    // As a match; the summary throws for other rounds. Ends after the deciding one keep their arrows, but do
    // not count unless a correction makes the match longer.
    bool isMatch() const;
    bool isIndividualMatch() const;
    Verdict fetchMatchSummary() const;
    bool isMatchComplete() const;
    std::string fetchMatchSummaryEndString(const XLogicEnd&) const;

    // If it waits for the closer arrow of a level shoot-off against a simulated opponent, draws it. Call it
    // when an end is closed or left, or has the opponent's score.
    void settleMatch();

    // Its layout. Face and distance are nullptr if each end has its own.
    Ptr<XLogicFace> getFace() const;
    Ptr<XLogicDistance> getDistance() const;
    int getEndsInSet() const;
    int maxShotsPerEnd() const;
    int displayColumnCount(std::optional<int> quiverMax) const;

    std::string getDisplayString() const;  // with its number, if another set of the round has the same layout
    std::string getShotsPerEnd() const;    // a number, or "Variable"
    std::string getDistanceString() const;
    std::string fetchFaceDisplayString() const;
    std::string secondsPerEndDisplayString() const;
    std::string getDateString() const;
    std::string getTimeString() const;

    Uuid roundUUID;
    Ptr<XLogicRoundSet> roundSet;  // nullptr in a practice session
    int setInRound = 0;            // from 1
    std::string name;
    std::int64_t date = 0;
    std::optional<Uuid> distanceUUID, faceUUID;
    std::optional<int> endsInSet, shotsPerEnd;  // 0: as many as the archer likes; none: see `roundSet`
    std::optional<int> secondsPerEnd;
    bool timerEnabled = false, numberedArrows = false, shotMetrics = false;
    XEnumEntryType entryTypeEnum = XEnumEntryType::TARGET;

protected:
    void columns(Columns&) override;
    void attached() override;
    void writeRow() override;
    void updateFromParts() override;
    void partWasErased() override;

private:
    friend class XLogicEnd;

    std::string layoutString() const;
    void rememberLayout() const;
    Ptr<XLogicEnd> insertEnd(Ptr<XLogicRoundEnd> = nullptr, const Uuid& = {});
    void numberAsNextStation(XLogicEnd&);
    int nextEndNumber() const;

    std::optional<Uuid> roundSetUUID_;
    std::optional<XEnumEntryType> storedEntryType_;  // none: a word of a later version
};

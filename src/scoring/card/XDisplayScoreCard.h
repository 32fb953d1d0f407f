#pragma once

#include "base/Uuid.h"
#include "display/XDisplayItem.h"
#include "scoring/card/RecentEntries.h"

namespace scoring {
class ScoreStrip;
}

class XLogicEnd;
class XLogicShot;

// Scores an end by value: the finger slides along a strip for each arrow. The origin is the middle of the
// first row's number. Leave 55 units above it, for the value that is lifted above the finger.
class XDisplayScoreCard final : public XDisplayItem {
public:
    static constexpr double leastPitch = 30, mostPitch = 44;  // from row to row

    struct Options {
        Required<std::vector<std::string>> possibleStates;  // "-", "M", the values upwards, perhaps "X"
        Required<int> slotsToBuild;                         // rows
        Required<std::function<void()>> updateCallback;     // after a shot has been stored
        std::function<void()> startScoringCallback{};       // once, at the first touch
        bool canDoubleTap = false;  // a double tap on a value of row 1 fills all empty rows with it
        double maxStripWidth = 260, rowPitch = leastPitch;
        Ptr<scoring::RecentEntries> recent{};  // of earlier cards on this screen
    };
    explicit XDisplayScoreCard(Options);

    void updateActiveEnd(const XLogicEnd&);

private:
    struct Stroke {  // from the finger's contact until it lifts
        scoring::ScoreStrip* strip;
        bool canScore;
        int storedColumn;
    };

    bool touch(scoring::ScoreStrip&, const ui::Touch&);
    bool type(const ui::Key&, scoring::ScoreStrip* framed = nullptr);
    void takeBack(const XLogicEnd&, scoring::ScoreStrip* framed);
    void choose(scoring::ScoreStrip&, int column);
    int columnTyped(const std::string& value) const;  // 0: the card has no such value
    void beginTouching(scoring::ScoreStrip&);
    void completeTouching();

    Ptr<XLogicEnd> activeEnd() const;  // as it is stored now; nullptr: deleted
    void take(scoring::ScoreStrip&, int column, double ms);
    void fillEmptyRows(XLogicEnd&, int column);
    void enter(XLogicShot&, scoring::ScoreStrip&, int column);
    int storedColumn(const XLogicEnd&, int row) const;
    scoring::ScoreStrip* nextRow(XLogicEnd&) const;          // the next to fill in; nullptr: none
    scoring::ScoreStrip* latestRow(const XLogicEnd&) const;  // the one filled in last; nullptr: none
    scoring::ScoreStrip* stripOf(const scoring::RecentEntries::Row&) const;  // nullptr: not on this card
    void markNextRow();

    Options options_;
    std::vector<Ptr<scoring::ScoreStrip>> strips_;
    Uuid setUUID_, endUUID_;
    std::optional<Stroke> stroke_;
    std::optional<double> firstRowSetAt_;
};

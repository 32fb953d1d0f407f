#pragma once

#include "base/Uuid.h"
#include "display/XDisplayItem.h"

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
    };
    explicit XDisplayScoreCard(Options);

    void updateActiveEnd(const XLogicEnd&);

private:
    struct Stroke {  // from the finger's contact until it lifts
        scoring::ScoreStrip* strip;
        bool canScore;
        int storedColumn;
    };
    struct Digit {  // typed, and perhaps the first of two
        std::string digit;
        scoring::ScoreStrip* strip;
        double ms;
    };

    bool touch(scoring::ScoreStrip&, const ui::Touch&);
    bool type(const ui::Key&, scoring::ScoreStrip* framed = nullptr);
    void choose(scoring::ScoreStrip&, int column);
    void beginTouching(scoring::ScoreStrip&);
    void completeTouching();

    Ptr<XLogicEnd> activeEnd() const;  // as it is stored now; nullptr: deleted
    void take(scoring::ScoreStrip&, int column, double ms);
    void fillEmptyRows(XLogicEnd&, int column);
    void enter(XLogicShot&, scoring::ScoreStrip&, int column);
    int storedColumn(const XLogicEnd&, int row) const;
    scoring::ScoreStrip* nextRow(XLogicEnd&) const;  // the next to fill in; nullptr: none
    void markNextRow();

    Options options_;
    std::vector<Ptr<scoring::ScoreStrip>> strips_;
    Uuid setUUID_, endUUID_;
    std::optional<Stroke> stroke_;
    std::optional<Digit> lastDigit_;
    std::optional<double> firstRowSetAt_;
};

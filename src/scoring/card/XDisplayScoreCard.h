#pragma once

#include "base/Uuid.h"
#include "display/XDisplayItem.h"

namespace scoring {
class ScoreStrip;
}

class XLogicEnd;
class XLogicShot;

// Scores an end by value: for each arrow a strip, along which the finger slides. Its origin is the middle of
// the first row's number. Above that, a value under the finger needs 55 units.
class XDisplayScoreCard final : public XDisplayItem {
public:
    static constexpr double leastPitch = 30, mostPitch = 44;  // from row to row

    struct Options {
        Required<std::vector<std::string>> possibleStates;  // "-", "M", the values upwards, perhaps "X"
        Required<int> slotsToBuild;                         // rows
        Required<std::function<void()>> updateCallback;     // a shot has been stored
        std::function<void()> startScoringCallback{};       // once, at the first touch
        bool canDoubleTap = false;                          // on a value of row 1: all empty rows get it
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
    struct Digit {  // may be the first of two
        std::string digit;
        scoring::ScoreStrip* strip;
        double ms;
    };

    bool touch(scoring::ScoreStrip&, const ui::Touch&);
    bool press(scoring::ScoreStrip&, const ui::Key&);
    bool type(const ui::Key&);
    void choose(scoring::ScoreStrip&, int column);
    void beginTouching(scoring::ScoreStrip&);
    void completeTouching();

    Ptr<XLogicEnd> activeEnd() const;  // as it is stored now; nullptr: it is gone
    void take(scoring::ScoreStrip&, int column, double ms);
    void fillEmptyRows(XLogicEnd&, int column);
    void enter(XLogicShot&, scoring::ScoreStrip&, int column);
    int storedColumn(const XLogicEnd&, int row) const;
    scoring::ScoreStrip* nextRow(XLogicEnd&) const;  // to be filled in; nullptr: none
    void markNextRow();

    Options options_;
    std::vector<Ptr<scoring::ScoreStrip>> strips_;
    Uuid setUUID_, endUUID_;
    std::optional<Stroke> stroke_;
    std::optional<Digit> lastDigit_;
    std::optional<double> firstRowSetAt_;
};

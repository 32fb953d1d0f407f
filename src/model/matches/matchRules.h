#pragma once

#include <map>
#include <optional>
#include <span>

#include "data/enums.h"

// Who wins an elimination match. Ends go by their numbers, from 1.

namespace model {

struct MatchRule {
    XEnumMatchType type;
    std::optional<int> victoryPoints;  // of a match by set points; none: the higher total wins
    int shootOffEnd;
    bool isIndividual;
};

}  // namespace model

const model::MatchRule* matchRule(XEnumMatchType);  // nullptr: no match

namespace model {

// It counts once all its arrows are shot and the opponent's score is known.
struct EndResult {
    int number;
    int own;
    std::optional<int> opponent{};
    std::optional<bool> isCloser{};  // the archer's arrow, in a level shoot-off
    bool isAllShot = true;
};

struct EndLine {
    int pointsFor = 0, pointsAgainst = 0;      // the set points of this end
    int runningFor = 0, runningAgainst = 0;    // set points or totals after it
    std::optional<XEnumMatchStatus> result{};  // of a shoot-off after level totals
};

}  // namespace model

struct Verdict {
    bool isDecided() const { return state == XEnumMatchStatus::WIN || state == XEnumMatchStatus::LOSS; }
    bool wasOverBefore(int end) const { return victoryEnd && *victoryEnd < end; }

    XEnumMatchStatus state = XEnumMatchStatus::IN_PROGRESS;
    bool isBySetPoints = false;
    int forUs = 0, against = 0;  // set points, or the totals without the shoot-off
    std::optional<int> victoryEnd;
    std::map<int, model::EndLine> lines;  // of the ends that count

    std::optional<int> awaitingCloser;  // a level shoot-off, of which nobody has said whose arrow is closer
};

namespace model {

Verdict judge(const MatchRule&, std::span<const EndResult>);  // in increasing order

}  // namespace model

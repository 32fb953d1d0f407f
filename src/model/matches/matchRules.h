#pragma once

#include <map>
#include <optional>
#include <span>

#include "data/enums.h"

// Decides who wins an elimination match. Ends are numbered from 1.

namespace model {

struct MatchRule {
    XEnumMatchType type;
    std::optional<int> victoryPoints;  // set points to win; none: the higher total wins
    int shootOffEnd;
    bool isIndividual;
};

}  // namespace model

const model::MatchRule* matchRule(XEnumMatchType);  // nullptr: the round is no match

namespace model {

// The scores of an end. It counts when all arrows are shot and the opponent's score is known.
struct EndResult {
    int number;
    int own;
    std::optional<int> opponent{};
    std::optional<bool> isCloser{};  // whether the archer's arrow is closer in a level shoot-off
    bool isAllShot = true;
};

struct EndLine {
    int pointsFor = 0, pointsAgainst = 0;      // the set points of this end
    int runningFor = 0, runningAgainst = 0;    // set points or totals after this end
    std::optional<XEnumMatchStatus> result{};  // only of a shoot-off after level totals
};

}  // namespace model

// The result of a match so far.
struct Verdict {
    bool isDecided() const { return state == XEnumMatchStatus::WIN || state == XEnumMatchStatus::LOSS; }
    bool wasOverBefore(int end) const { return victoryEnd && *victoryEnd < end; }

    XEnumMatchStatus state = XEnumMatchStatus::IN_PROGRESS;
    bool isBySetPoints = false;
    int forUs = 0, against = 0;  // set points, or the totals without the shoot-off
    std::optional<int> victoryEnd;
    std::map<int, model::EndLine> lines;  // for the ends that count

    std::optional<int> awaitingCloser;  // a level shoot-off whose closer arrow is not known
};

namespace model {

Verdict judge(const MatchRule&, std::span<const EndResult>);  // ends in increasing order

}  // namespace model

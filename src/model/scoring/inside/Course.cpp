/*
 * Answers where an archer goes in an end-set: the next, previous and current end, whether the set
 * is over, and what has to be chosen first. Course::of picks the variant from the round type, and
 * the variants change single answers while falling back on the base class, which steps through a
 * sorted list of ends. Nothing is cached, so the answers follow the present state of the set. The
 * set is held by reference and must outlive its course.
 */
#include "model/scoring/inside/Course.h"

#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

namespace model {

namespace {

// Ends after the deciding one are not shot. An earlier end without a result comes first, since the match
// cannot be decided without it.
class MatchCourse final : public Course {
public:
    using Course::Course;

    // Once the match is decided this does not return nullptr at the deciding end, but that end
    // itself. With end 4 deciding, end 3 leads to 4, and 4 and 5 lead to 4 as well. A locked set
    // skips the search for gaps, as nothing can be filled in there.
    Ptr<XLogicEnd> next(const XLogicEnd& end) const override {
        if (!set_.isLocked())
            for (const auto& earlier : asShot()) {
                // The list ascends by endOfSet, so no earlier end can follow.
                if (earlier->endOfSet >= end.endOfSet) break;
                const bool hasResult = earlier->matchMetrics && earlier->matchMetrics->opponentScore;
                if (!hasResult || !earlier->haveArrowsBeenShot()) return earlier;
            }
        const auto deciding = set_.fetchMatchSummary().victoryEnd;
        return deciding && *deciding <= end.endOfSet ? set_.endNumbered(*deciding) : Course::next(end);
    }

    // An open end counts just while it lies before the deciding one: if end 4 decides, an open end
    // 2 is returned, but for an open end 5 the answer is 4.
    Ptr<XLogicEnd> current() const override {
        const auto open = Course::current();
        const auto deciding = set_.fetchMatchSummary().victoryEnd;
        return !deciding || (open && open->endOfSet < *deciding) ? open : set_.endNumbered(*deciding);
    }

    // Cannot rest on next(), which still returns an end after the decision.
    bool isOverAt(const XLogicEnd& end) const override {
        const auto deciding = set_.fetchMatchSummary().victoryEnd;
        return deciding ? *deciding <= end.endOfSet : Course::isOverAt(end);
    }
};

// Derives from Course and not from FieldCourse, so numbersAsShot stays false and ends do not wait
// for a number until they are shot.
class UnmarkedCourse final : public Course {
public:
    using Course::Course;
    EndChoice choiceAt(const XLogicEnd&) const override { return EndChoice::Target; }
};

class FieldCourse : public Course {
public:
    using Course::Course;

    Ptr<XLogicEnd> current() const override {  // the archer still has to choose a station that is not shot
        const auto open = Course::current();
        return open && open->roundEnd && !open->haveArrowsBeenShot() ? set_.fetchHighestEndWithShots() : open;
    }

    bool numbersAsShot() const override { return true; }

    EndChoice choiceAt(const XLogicEnd& end) const override {
        return end.roundEnd && end.endOfSet == XLogicEnd::unnumbered ? EndChoice::Station
                                                                     : EndChoice::Nothing;
    }
};

// The archer begins at any station and goes on by station numbers.
class Course3D final : public FieldCourse {
public:
    using FieldCourse::FieldCourse;

    // Goes forward to the nearest station that is not shot, and past the last one back to the
    // lowest that is left. With ten stations and a start at 7, the order is 8, 9, 10, then 1 to 6.
    // An end that already has a number is returned first, so going through shot ends repeats the
    // order of shooting.
    Ptr<XLogicEnd> next(const XLogicEnd& end) const override {
        const auto next = FieldCourse::next(end);
        if (!isLeft(next)) return next;
        const auto stations = set_.sortEnds(SortOrder::Increasing);
        for (auto ahead = beside(end, 1, stations); ahead; ahead = beside(*ahead, 1, stations))
            if (isLeft(ahead)) return ahead;
        return next;
    }

    // The first end shot has none before it, so the station below is offered if it is not shot
    // yet: after a start at 7 that is 6. Station 1 has none below it, and the result is nullptr.
    Ptr<XLogicEnd> before(const XLogicEnd& end) const override {
        if (const auto before = FieldCourse::before(end)) return before;
        const auto behind = beside(end, -1, set_.sortEnds(SortOrder::Increasing));
        return isLeft(behind) ? behind : nullptr;
    }

    EndChoice choiceAt(const XLogicEnd& end) const override {
        return end.lacksAnimal() ? EndChoice::Animal : EndChoice::Nothing;
    }

private:
    static bool isLeft(const Ptr<XLogicEnd>& end) { return end && end->endOfSet == XLogicEnd::unnumbered; }
};

}  // namespace

// The order of the tests matters: a match whose type is also a target round must get the match
// rules, and a 3D round whose round-set has its own ends and a fixed number of them is treated as
// unmarked.
std::unique_ptr<const Course> Course::of(const XLogicSet& set) {
    const auto type = set.round()->roundType;
    if (matchRule(type->matchTypeEnum)) return std::make_unique<MatchCourse>(set);
    if (type->isTargetRound() || type->isTeamRound()) return std::make_unique<Course>(set);
    if (set.roundSet && !set.roundSet->roundEnds.empty() && set.roundSet->endsInSet)
        return std::make_unique<UnmarkedCourse>(set);
    if (type->is3DRound()) return std::make_unique<Course3D>(set);
    return std::make_unique<FieldCourse>(set);
}

Ptr<XLogicEnd> Course::next(const XLogicEnd& end) const {
    return beside(end, 1, asShot());
}

Ptr<XLogicEnd> Course::before(const XLogicEnd& end) const {
    return beside(end, -1, asShot());
}

Ptr<XLogicEnd> Course::current() const {
    const auto open = set_.fetchFirstIncompleteEnd();
    return open ? open : set_.fetchHighestEndWithShots();
}

// With endsInSet 6 and 5 ends present another can be added, so the set is not over; with 6 it is
// over at the last.
bool Course::isOverAt(const XLogicEnd& end) const {
    return !next(end) && set_.endsInSet != 0 && !(set_.endsInSet > std::ssize(set_.ends()));
}

// The sort must be stable: ends with the same number, such as those not shot yet, keep their
// station order, on which the 3D course relies.
std::vector<Ptr<XLogicEnd>> Course::asShot() const {
    auto order = set_.sortEnds(SortOrder::Increasing);
    std::ranges::stable_sort(order, {}, [](auto& end) { return end->endOfSet; });
    return order;
}

// Compares uuids and not pointers, so another object for the same end is found too. Stepping past
// either edge gives nullptr and does not wrap around.
Ptr<XLogicEnd> Course::beside(const XLogicEnd& end, int step,
                              const std::vector<Ptr<XLogicEnd>>& order) const {
    const auto found = std::ranges::find(order, end.uuid, &XLogicEnd::uuid);
    const auto place = found - order.begin() + step;
    return found != order.end() && place >= 0 && place < std::ssize(order) ? order[place] : nullptr;
}

}  // namespace model

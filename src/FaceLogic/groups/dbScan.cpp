/*
 * Finds groups of nearby points in two steps. `gather` makes a list around each point that has
 * enough neighbours, and `joinOverlapping` merges lists that share a point. `groupOf` then works
 * out the centre and spread of what is left.
 */
#include "FaceLogic/groups/dbScan.h"

#include <algorithm>
#include <cmath>

namespace {

using Points = std::span<const ui::Point>;
using Members = std::vector<int>;

// Points that lie exactly on a limit must not miss it by rounding.
constexpr double tolerance = 1e-9;

double squaredDistance(ui::Point a, ui::Point b) {
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}

std::vector<Members> gather(Points points, double reach, double minNeighbours) {
    std::vector<Members> lists;
    std::vector<bool> isGathered(points.size());
    for (std::size_t seed = 0; seed < points.size(); ++seed) {
        // A point already in a list starts no new one, but it still counts as a neighbour and can
        // enter later lists. That is how lists come to overlap.
        if (isGathered[seed]) continue;
        const auto isNear = [from = points[seed], limit = reach * reach + tolerance](ui::Point point) {
            return squaredDistance(from, point) <= limit;
        };
        // The minimum may be a product with a rounding error: 100 * .07 gives slightly more than
        // 7, and 7 neighbours must still be enough.
        if (double(std::ranges::count_if(points, isNear)) < minNeighbours - tolerance) continue;

        Members& list = lists.emplace_back();
        for (std::size_t i = 0; i < points.size(); ++i) {
            if (!isNear(points[i])) continue;
            list.push_back(int(i));
            isGathered[i] = true;
        }
    }
    return lists;
}

// A list that has been taken into an earlier one is left empty.
void joinOverlapping(std::vector<Members>& lists, std::size_t pointCount) {
    for (auto list = lists.begin(); list != lists.end(); ++list) {
        std::vector<bool> isMember(pointCount);
        for (int point : *list) isMember[point] = true;
        for (auto later = list + 1; later != lists.end(); ++later) {
            // Sees the points added so far, but never returns to a list it has passed. From {0,
            // 1}, {3, 4} and {1, 3}, the first skips the second and takes the third; the results
            // {0, 1, 3} and {3, 4} share point 3.
            if (std::ranges::none_of(*later, [&](int point) -> bool { return isMember[point]; })) continue;
            for (int point : *later) {
                if (!isMember[point]) list->push_back(point);
                isMember[point] = true;
            }
            later->clear();
        }
    }
}

ShotGroup groupOf(Members members, Points points) {
    // Must not be zero, as it divides below; `dbScan` passes on only lists with at least two
    // points.
    const double count = double(members.size());
    ui::Point sum;
    for (int i : members) sum = {sum.x + points[i].x, sum.y + points[i].y};
    const ui::Point center{sum.x / count, sum.y / count};

    double squares = 0;
    for (int i : members) squares += squaredDistance(points[i], center);
    // Without the tolerance, .29 * 100 would come out just below 29 and be cut to .28. `members`
    // is moved only after its last use.
    return {center, std::floor(std::sqrt(squares / count) * 100 + tolerance) / 100, std::move(members)};
}

}  // namespace

std::vector<ShotGroup> dbScan(Points points, double reach, double minNeighbours) {
    std::vector<Members> lists = gather(points, reach, minNeighbours);
    joinOverlapping(lists, points.size());

    std::vector<ShotGroup> groups;
    for (Members& list : lists)
        if (list.size() > 1) groups.push_back(groupOf(std::move(list), points));
    return groups;
}

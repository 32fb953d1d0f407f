#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enumeration.h"
#include "model/scoring/Totals.h"

// What the archers of a match have shot. Rounds are JSON, as the cloud service sends them, with their
// end-sets, ends and shots.
namespace matches {

// A viewer who shoots in the match sees each end-set of the others only up to the highest end that the viewer
// has completed in it. Anybody else sees all of it.
void showOnlyVisibleToCurrentArcher(Json& rounds, const Uuid& viewer);

struct Standing {
    struct EndSet {
        std::string name;
        Totals totals;
    };
    static std::optional<Standing> of(const Json& round);  // empty: the round has no archer

    Uuid archer;
    std::string name;
    Totals totals;
    std::vector<EndSet> endSets;
};

// In the order in which the button REORDER goes through them.
ENUMERATION(StandingsOrder, "", scoreDecreasing, scoreIncreasing, nameIncreasing, nameDecreasing);
StandingsOrder nextOrder(StandingsOrder);
std::string nameOf(StandingsOrder);
bool comesBefore(StandingsOrder, const Standing&, const Standing&);

// The stored choice. `toJson` also stores the order's name in the current language.
struct ChosenOrder {
    static ChosenOrder fromJson(const Json&);
    Json toJson() const;

    StandingsOrder id = StandingsOrder::scoreDecreasing;
};

}  // namespace matches

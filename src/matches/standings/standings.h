#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enumeration.h"
#include "model/scoring/Totals.h"

// What the archers of a match have shot, as the service tells it: each one's round, with all beneath it.
namespace matches {

// A viewer who shoots in the match sees each end-set of the others only up to the highest end that the viewer
// has completed in it. Anybody else sees all of it.
void showOnlyVisibleToCurrentArcher(Json& rounds, const Uuid& viewer);

struct Standing {
    struct EndSet {
        std::string name;
        Totals totals;
    };
    static std::optional<Standing> of(const Json& round);  // none: it is nobody's

    Uuid archer;
    std::string name;
    Totals totals;
    std::vector<EndSet> endSets;
};

// In the sequence in which REORDER goes through them.
ENUMERATION(StandingsOrder, "", scoreDecreasing, scoreIncreasing, nameIncreasing, nameDecreasing);
StandingsOrder nextOrder(StandingsOrder);
std::string nameOf(StandingsOrder);
bool comesBefore(StandingsOrder, const Standing&, const Standing&);

// The stored choice, with the name that the order had in the language of that moment.
struct ChosenOrder {
    static ChosenOrder fromJson(const Json&);
    Json toJson() const;

    StandingsOrder id = StandingsOrder::scoreIncreasing;
};

}  // namespace matches

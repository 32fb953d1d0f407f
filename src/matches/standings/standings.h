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

// Who shoots along sees of the others only what they have shot themselves: of each end-set the ends up to the
// highest that they have completed. Who doesn't sees it all.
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

// As they follow each other when the archer asks for another one.
ENUMERATION(StandingsOrder, "", scoreDecreasing, scoreIncreasing, nameIncreasing, nameDecreasing);
StandingsOrder nextOrder(StandingsOrder);
std::string nameOf(StandingsOrder);
bool comesBefore(StandingsOrder, const Standing&, const Standing&);

// As it lies in the settings, with the name that it had when it was chosen.
struct ChosenOrder {
    static ChosenOrder fromJson(const Json&);
    Json toJson() const;

    StandingsOrder id = StandingsOrder::scoreIncreasing;
};

}  // namespace matches

#pragma once

#include <string_view>

#include "data/catalogue/rounds.h"

namespace catalogue {

// Reads the values of a field station from its name, so that the two cannot disagree:
//
//     4 Shots @ 35cm from 15 Yards             Walkup 45, 40, 35, 30 @ 50cm        (yards)
//     4 Shot Fan @ 50cm from 35 Yards          Walkup 35F, 30F, 25F, 20F @ 20cm    (feet)
//     4 Shots @ 20cm from 20 Feet              Walkup 60, 50, 40, 30 Feet @ 35cm
//                                              Walkup 2 Shots @ 23, 20 @ 35cm      (two from each position)
//
// `faces` is the face's print name without the size: "NFAA Hunter". Throws for any other form.
StationRow stationNamed(std::string_view name, std::string_view faces, const Uuid&);

}  // namespace catalogue

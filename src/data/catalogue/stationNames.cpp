/*
 * Matches a station's name against two patterns and fills a row from the captured parts: a
 * standing station gets its own arrows and distance, while a walk-up leaves both unset and puts
 * them on its positions.
 */
#include "data/catalogue/stationNames.h"

#include <regex>

#include "base/Error.h"
#include "base/text/utilsString.h"
#include "data/catalogue/families.h"

namespace catalogue {
namespace {

// `stoi` stops at the F of "35F" and gives 35. Without any unit the count is in yards.
Distance distanceOf(const std::string& count, const std::string& unit) {
    return {std::stoi(count), unit == "Feet" || count.ends_with('F') ? "Feet" : "Yards"};
}

}  // namespace

StationRow stationNamed(std::string_view name, std::string_view faces, const Uuid& uuid) {
    static const std::regex standing(R"((\d) Shots?( Fan)? @ (\d+cm) from (\d+) (Yards|Feet))"),
        walking(R"(Walkup (?:(\d) Shots @ )?(\d+F?(?:, \d+F?)+)(?: (Yards|Feet))? @ (\d+cm))");

    StationRow station{.uuid = uuid, .name = std::string(name), .seconds = secondsAtAStation};
    // The captures point into `station.name`, which must not change while they are in use.
    std::smatch part;
    if (std::regex_match(station.name, part, standing)) {
        station.arrows = std::stoi(part[1]);
        if (part[2].matched) station.sequence = "FAN";
        station.face = std::string(faces) + " " + part.str(3);
        station.distance = distanceOf(part[4], part[5]);
    } else if (std::regex_match(station.name, part, walking)) {
        station.sequence = "WALKUP";
        // "2 Shots @ 23, 20" gives two positions with 2 arrows each.
        for (const std::string& count : utilsString::explode(", ", part.str(2)))
            station.positions.push_back(
                {distanceOf(count, part[3]), part[1].matched ? std::stoi(part[1]) : 1});
        station.face = std::string(faces) + " " + part.str(4);
    } else {
        throw Error("No name of a field station: " + station.name);
    }
    return station;
}

}  // namespace catalogue

#pragma once

#include <vector>

#include "rounds/custom/RoundDraft.h"

namespace rounds {

struct CoursePart {
    int stations = 0, arrowsPerStation = 0;
    bool isMarked = false;  // the archer is told how far each target stands
    bool operator==(const CoursePart&) const = default;
};

// A 3D course that is still being made.
struct CourseDraft : RoundDraft {
    static constexpr int mostStations = 100, mostArrows = 24;

    bool operator==(const CourseDraft&) const = default;
    Ptr<XLogicRoundType> save() const;  // in one transaction; its stations have no animals yet

    std::vector<CoursePart> parts;
    bool isReusable = true;  // it is kept among the archer's own courses
};

std::string stationsText(int count);          // "1 station"
std::string arrowsPerStationText(int count);  // "2 arrows per station"

}  // namespace rounds

#pragma once

#include <map>
#include <optional>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enums.h"

// What the archer has chosen for one set of a round type. What is absent is as in the round set, or as for
// the whole round.
struct SetOptions {
    bool operator==(const SetOptions&) const = default;

    std::optional<Uuid> faceUUID{};
    std::optional<int> secondsPerEnd{};
    std::optional<int> shotsPerEnd{}, endsInSet{};  // they count only together
    std::optional<bool> timerEnabled{}, numberedArrows{}, shotMetrics{};
};

// What a new round is built from. The settings and matches keep it as JSON.
struct RoundOptions {
    static constexpr int usualSecondsPerEnd = 240;

    static RoundOptions fromJson(const Json&);  // what cannot be read is absent
    Json toJson() const;
    bool operator==(const RoundOptions&) const = default;

    std::optional<Uuid> scoringStyleUUID{};  // none: that of the round type, else of its faces
    bool useInsideOut = false, useTimer = false, numberedArrows = false, useShotMetrics = false;
    std::optional<XEnumMatchOpponentType> matchOpponentType{};
    std::map<Uuid, SetOptions> endSetOptions{};  // by round set

    // Of a practice session, which needs the first two.
    std::optional<Uuid> faceUUID{}, distanceUUID{};
    int secondsPerEnd = usualSecondsPerEnd;
    bool isAdvanced = false;  // its screen shows all options

    std::optional<XEnumCategoryType> categoryType{};  // in a match: for the event of whoever joins it
};

#pragma once

#include <map>
#include <optional>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enums.h"

// The archer's choices for one set of a round type. Absent ones are those of the round set, or of the whole
// round.
struct SetOptions {
    bool operator==(const SetOptions&) const = default;

    std::optional<Uuid> faceUUID{};
    std::optional<int> secondsPerEnd{};
    std::optional<int> shotsPerEnd{}, endsInSet{};  // both or neither
    std::optional<bool> timerEnabled{}, numberedArrows{}, shotMetrics{};
};

// The choices from which a new round is built. They are stored as JSON in settings, favourites and matches.
struct RoundOptions {
    static constexpr int usualSecondsPerEnd = 240;

    static RoundOptions fromJson(const Json&);  // values that cannot be read are absent
    Json toJson() const;
    bool operator==(const RoundOptions&) const = default;

    std::optional<Uuid> scoringStyleUUID{};  // none: that of the round type, otherwise of its faces
    bool useInsideOut = false, useTimer = false, numberedArrows = false, useShotMetrics = false;
    std::optional<XEnumMatchOpponentType> matchOpponentType{};
    std::map<Uuid, SetOptions> endSetOptions{};  // by round set

    // For a practice session, which needs the first two.
    std::optional<Uuid> faceUUID{}, distanceUUID{};
    int secondsPerEnd = usualSecondsPerEnd;
    bool isAdvanced = false;  // whether its screen shows all options

    std::optional<XEnumCategoryType> categoryType{};  // in a match: for the events of its archers
};

/*
 * Gathers the text keys of many enumerations in one vector, type by type and value by value.
 * enumerationKeys() holds the list of types, so a new enumeration is left out until it is named
 * there.
 */
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/journalSubtypes.h"

/* Keys of one type stay together, in the order of valuesInOrder(), and repeated keys are kept. */
template <Enumeration... E>
std::vector<std::string> keysOf() {
    std::vector<std::string> keys;
    const auto add = [&keys](const auto& values) {
        for (const auto value : values) {
            keys.push_back(displayKey(value));
            /* Asks at compile time whether there is such a function for this type. A value gives
               one key if its type has neither description, and three if it has both. */
            if constexpr (requires { descriptionKey(value); }) keys.push_back(descriptionKey(value));
            if constexpr (requires { longDescriptionKey(value); }) keys.push_back(longDescriptionKey(value));
        }
    };
    (add(valuesInOrder<E>()), ...);
    return keys;
}

inline std::vector<std::string> enumerationKeys() {
    return keysOf<LogEntryExerciseType, LogEntryShotType, XEnumArcherMatchStatus, XEnumBowType,
                  XEnumCategoryType, XEnumCloudStateType, XEnumDistanceType, XEnumEntryType, XEnumEventType,
                  XEnumGroupIconColor, XEnumGroupIconType, XEnumHandednessType, XEnumLanguageType,
                  XEnumLogEntryType, XEnumLogLevel, XEnumMatchOpponentType, XEnumMatchStatus, XEnumMatchType,
                  XEnumMediaSubjectType, XEnumMediaType, XEnumMessageType, XEnumMetricType, XEnumNoteType,
                  XEnumNotificationType, XEnumParticipationPolicy, XEnumRelationStatus, XEnumRelationType,
                  XEnumSequenceType, XEnumShotType, XEnumSkillLevel, XEnumTeamType, XEnumTournamentType,
                  XEnumUserType>();
}

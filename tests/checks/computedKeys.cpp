#include "computedKeys.h"

#include "data/constants/journalSubtypes.h"
#include "data/enums.h"

namespace {

using Keys = std::vector<std::string>;

template <Enumeration E>
void addKeysOf(Keys& keys) {
    for (const E value : valuesInOrder<E>()) {
        keys.push_back(displayKey(value));
        if constexpr (requires { descriptionKey(value); }) keys.push_back(descriptionKey(value));
        if constexpr (requires { longDescriptionKey(value); }) keys.push_back(longDescriptionKey(value));
    }
}

template <Enumeration... E>
void addEnumerations(Keys& keys) {
    (addKeysOf<E>(keys), ...);
}

void addMeasurements(Keys& keys) {
    for (const Measurement& m : databaseConstants::enumLogEntrySubTypes) {
        keys.push_back(std::string(m.langKey) + "_name");
        for (const auto key : {m.displayLangKey, m.metric.unit.langKeyMeasure, m.english.unit.langKeyMeasure})
            keys.emplace_back(key);
    }
}

}  // namespace

// One call for each family of keys.
Keys computedKeys() {
    Keys keys;
    addEnumerations<LogEntryExerciseType, LogEntryShotType, XEnumArcherMatchStatus, XEnumBowType,
                    XEnumCategoryType, XEnumCloudStateType, XEnumDistanceType, XEnumEntryType, XEnumEventType,
                    XEnumGroupIconColor, XEnumGroupIconType, XEnumHandednessType, XEnumLanguageType,
                    XEnumLogEntryType, XEnumLogLevel, XEnumMatchOpponentType, XEnumMatchStatus,
                    XEnumMatchType, XEnumMediaSubjectType, XEnumMediaType, XEnumMessageType, XEnumMetricType,
                    XEnumNoteType, XEnumNotificationType, XEnumParticipationPolicy, XEnumRelationStatus,
                    XEnumRelationType, XEnumSequenceType, XEnumShotType, XEnumSkillLevel, XEnumTeamType,
                    XEnumTournamentType, XEnumUserType>(keys);
    addMeasurements(keys);
    return keys;
}

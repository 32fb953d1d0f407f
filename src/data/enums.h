#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "data/enumeration.h"

// These words are stored in databases and sent to the cloud service: add to them, but never rename one.

// Archers and their equipment

ENUMERATION(XEnumUserType, "db_enumUserType_", ARCHER, COACH);

ENUMERATION(XEnumSkillLevel, "db_enumSkillLevel_", BEGINNER, INTERMEDIATE, ADVANCED);
double getClusteringDistanceThreshold(XEnumSkillLevel);
double getClusteringDensityThreshold(XEnumSkillLevel);
double getDefaultClusteringDistanceThreshold();  // for an archer who has not chosen a level
double getDefaultDensityThreshold();

ENUMERATION(XEnumBowType, "db_enumBowType_", RECURVE, COMPOUND, LONGBOW, HISTORICAL, FLATBOW, CROSSBOW);
template <>
inline constexpr bool isOfferedByText<XEnumBowType> = true;

ENUMERATION(XEnumHandednessType, "db_enumHandednessType_", LEFT_HANDED, RIGHT_HANDED, UNKNOWN);
template <>
inline constexpr bool isOfferedByText<XEnumHandednessType> = true;
template <std::same_as<XEnumHandednessType> E>
std::vector<E> fetchChoosableEnums() {
    return sortedByText<E>({E::LEFT_HANDED, E::RIGHT_HANDED});
}

// Events, rounds and shots

ENUMERATION(XEnumEventType, "db_enumEventType_", PRACTICE, COMPETITION);

enum class XEnumCategoryType { TARGET, FIELD, THREE_D, TEAM_TARGET };
constexpr auto enumData(XEnumCategoryType) {
    return EnumData{"XEnumCategoryType", "db_categoryType_", "TARGET", "FIELD", "3D", "TEAM_TARGET"};
}

ENUMERATION(XEnumDistanceType, "db_enumDistanceType_", FIXED, VARIABLE, TBD, UNKNOWN);
ENUMERATION(XEnumSequenceType, "db_enumSequenceType_", FIXED, WALKUP, FAN);
ENUMERATION(XEnumShotType, "db_enumShotType_", NORMAL, FIRST_OF_3);

ENUMERATION(XEnumEntryType, "db_enumEntryType_", TARGET, CARD);  // where the arrows of an end are entered
std::string descriptionKey(XEnumEntryType);
std::string getDescriptionString(XEnumEntryType);

ENUMERATION(XEnumMetricType, "db_enumMetricType_", SEQUENCE_OF_SHOT, DURATION_WHOLE_SHOT,
            SHOT_QUALITY_ARCHER);
template <>
inline constexpr bool isOfferedByText<XEnumMetricType> = true;

// Matches and tournaments

ENUMERATION(XEnumMatchType, "db_enumMatchType_", VOID, WA_RECURVE_ELIMINATION, WA_COMPOUND_ELIMINATION,
            WA_TEAM_RECURVE_ELIMINATION, WA_TEAM_COMPOUND_ELIMINATION);
ENUMERATION(XEnumMatchStatus, "db_enumMatchStatus_", WIN, LOSS, IN_PROGRESS, INVALID);
ENUMERATION(XEnumTeamType, "db_enumTeamType_", ARCHER_2, ARCHER_3);
ENUMERATION(XEnumParticipationPolicy, "db_enumParticipationPolicy_", OPEN, INVITE);

ENUMERATION(XEnumMatchOpponentType, "db_enumMatchOpponentType_", MANUAL, BEGINNER, INTERMEDIATE, ADVANCED,
            ELITE);
template <>
inline constexpr bool isOfferedByText<XEnumMatchOpponentType> = true;
template <std::same_as<XEnumMatchOpponentType> E>
std::vector<E> fetchSettableEnums() {
    return valuesInOrder<E>();
}

ENUMERATION(XEnumTournamentType, "db_enumTournamentType_", LIVE, VIRTUAL, COACH_EVENT);
template <std::same_as<XEnumTournamentType> E>
std::vector<E> fetchVisibleEnums() {
    return {E::LIVE, E::VIRTUAL};
}

ENUMERATION(XEnumArcherMatchStatus, "db_enumArcherMatchStatus_", JOINED, UNJOINED, INVITED, UNINVITED,
            DECLINED);
std::string_view iconPath(XEnumArcherMatchStatus);

// Friends, coaches and messages

ENUMERATION(XEnumRelationType, "db_enumRelationType_", VOID, ARCHER_ARCHER, ARCHER_COACH);
ENUMERATION(XEnumRelationStatus, "db_enumRelationStatus_", VOID, REQUESTED, ESTABLISHED, RECEIVER_DECLINED,
            REQUESTER_DECLINED);
ENUMERATION(XEnumNotificationType, "db_enumNotificationType_", MATCH_INVITE);

enum class XEnumMessageType { TO_USER, TO_MATCH };
constexpr auto enumData(XEnumMessageType) {
    return EnumData{"XENumMessageType", "db_enumMessageTypes_", "TO_USER", "TO_MATCH"};
}
template <>
inline constexpr bool isOfferedByText<XEnumMessageType> = true;

// The badge of a group of archers: a white picture, tinted with this colour.
ENUMERATION(XEnumGroupIconColor, "db_enumGroupIconColor_", WHITE, YELLOW, ORANGE, RED, PURPLE, BLUE, GREEN,
            BLACK);
ENUMERATION(XEnumGroupIconType, "db_enumGroupIconType_", CIRCLE, SQUARE, TRIANGLE, HEXAGON, SHIELD, FLAG,
            LEAF, DROP);
std::string iconPath(XEnumGroupIconType);

// The journal

ENUMERATION(XEnumLogEntryType, "db_enumLogEntryType_", TEXT, CHANGE, SHOTS, EXERCISE, ARCHER, EVENT, ROUND,
            ROUND_TYPE, LOCATION, BOW_COMMENT, QUIVER_COMMENT, EQUIP_CONFIG_COMMENT, EQUIP_CONFIG_METRIC);
std::string displayKey(XEnumLogEntryType);
std::string descriptionKey(XEnumLogEntryType);
std::string longDescriptionKey(XEnumLogEntryType);
std::string getDescriptionString(XEnumLogEntryType);
std::string getLongDescriptionString(XEnumLogEntryType);
std::string_view toButtonName(XEnumLogEntryType);  // throws for SHOTS, which has no button
std::string_view getWaterMarkImagePath(XEnumLogEntryType);

// The entries that can be added to a journal.
std::vector<XEnumLogEntryType> fetchLogEnums();       // an archer's own
std::vector<XEnumLogEntryType> fetchCoachLogEnums();  // a coach's own
std::vector<XEnumLogEntryType> fetchEventAndLocationEnums();
std::vector<XEnumLogEntryType> fetchRoundAndTypeEnums();
std::vector<XEnumLogEntryType> fetchArcherEnums();  // to the journal about another archer

// Early databases had these notes in place of the journal.
ENUMERATION(XEnumNoteType, "db_enumNoteType_", EVENT, LOCATION, BOW, MATCH, TOURNAMENT, ARCHER, TRAININGLOG);

// Pictures and videos

ENUMERATION(XEnumMediaType, "db_enumMediaType_", PICTURE, VIDEO);

enum class XEnumCloudStateType { LOCAL_ONLY, CLOUD_ONLY };
constexpr auto enumData(XEnumCloudStateType) {
    return EnumData{"XENumCloudStateType", "db_enumCloudStateType_", "LOCAL_ONLY", "CLOUD_ONLY"};
}

ENUMERATION(XEnumMediaSubjectType, "db_enumMediaSubjectType_", UNTAGGED, PROFILE, EQUIPMENT, END_MEDIA,
            LOG_ENTRY, MESSAGE);
template <std::same_as<XEnumMediaSubjectType> E>
std::vector<E> fetchFilterableEnums() {
    return valuesInOrder<E>();
}
template <std::same_as<XEnumMediaSubjectType> E>
std::vector<E> fetchSettableEnums() {  // not the tags of pictures that other people see
    return {E::UNTAGGED, E::EQUIPMENT, E::END_MEDIA, E::LOG_ENTRY};
}

// The app

ENUMERATION(XEnumLanguageType, "db_enumLanguage_", DEFAULT, en, es, fr);  // DEFAULT: the phone's
ENUMERATION(XEnumLogLevel, "db_enumLogLevel_", INFO, WARN, ERROR);

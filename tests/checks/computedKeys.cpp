/*
 * Gathers the keys of texts that a search for literals in the sources would miss: those composed
 * from enumeration values, measurements, analyses, cloud messages and genders, and those stored in
 * built-in database rows. A helper for each larger family appends to one shared vector, and
 * computedKeys runs them in turn. The result is neither sorted nor freed of repeated keys, so a
 * caller that needs either must see to it, as Translations does by putting the keys into a set.
 */
#include "computedKeys.h"

#include "data/constants/journalSubtypes.h"
#include "data/constants/userConstants.h"
#include "data/enums.h"
#include "model/targets/Aspect.h"
#include "reports/AnalysisType.h"
#include "reports/results.h"
#include "support/DatabaseRun.h"

namespace {

using Keys = std::vector<std::string>;

template <Enumeration E>
void addKeysOf(Keys& keys) {
    // The keys follow from the values of the type, so a further value that valuesInOrder yields
    // brings its key along without a change here.
    for (const E value : valuesInOrder<E>()) {
        keys.push_back(displayKey(value));
        // The check asks whether descriptionKey can be called with this type. If not, the branch
        // is dropped when the template is instantiated, so enumerations without descriptions still
        // compile.
        if constexpr (requires { descriptionKey(value); }) keys.push_back(descriptionKey(value));
        if constexpr (requires { longDescriptionKey(value); }) keys.push_back(longDescriptionKey(value));
    }
}

// The fold calls addKeysOf once for each type, from left to right.
template <Enumeration... E>
void addEnumerations(Keys& keys) {
    (addKeysOf<E>(keys), ...);
}

void addMeasurements(Keys& keys) {
    for (const Measurement& m : databaseConstants::enumLogEntrySubTypes) {
        // The name is composed from langKey, while the three keys below are stored complete and
        // taken as they are.
        keys.push_back(std::string(m.langKey) + "_name");
        for (const auto key : {m.displayLangKey, m.metric.unit.langKeyMeasure, m.english.unit.langKeyMeasure})
            keys.emplace_back(key);
    }
}

void addAnalyses(Keys& keys) {
    for (const auto& analysis : reports::analysisTypes()) {
        keys.push_back("appConstants_" + std::string(analysis.id));
        // This builds on the key pushed just before, so the two lines must stay together: an id
        // "x" gives appConstants_x and appConstants_xDesc.
        keys.push_back(keys.back() + "Desc");
    }
}

// The keys that built-in rows store. A row without one is listed by its identifier, for which there is no
// text.
void addBuiltInRows(Keys& keys, Edition edition) {
    // The object needs a name to live until the function ends; a temporary would be gone before
    // the first query.
    const DatabaseRun seed({.edition = edition});
    // Asking the schema for tables with a langKey column includes a new table of that kind without
    // a change here.
    for (const std::string& table : db().all<std::string>(R"(
             SELECT t.name FROM sqlite_master t, pragma_table_info(t.name) c
             WHERE t.type='table' AND c.name='langKey')")) {
        // Rows of these three tables store only the stem of two keys: "x" stands for x_name and
        // x_desc.
        const bool isDescribed = table == "roundType" || table == "scoringStyle" || table == "animal";
        // A row without a key yields words such as "of animal" and its uuid, which complete the
        // fault "no text for the computed key" and so lead to the row. The table's name is bound
        // where it is a value, but SQL takes no parameter after FROM, hence quotedName.
        for (const std::string& key : db().all<std::string>(
                 "SELECT COALESCE(langKey, 'of ' || :table || ' ' || uuid) FROM " + quotedName(table),
                 {{"table", table}})) {
            keys.push_back(isDescribed ? key + "_name" : key);
            if (isDescribed) keys.push_back(key + "_desc");
        }
    }
}

// Messages that the cloud service sends by name, and those for useless replies.
void addCloudMessages(Keys& keys) {
    for (const char* message : {"operationFailed", "emailAddressInUse", "duplicateUser",
                                "syncWithOtherDeviceInProgress", "userNotFound"})
        keys.push_back("qelcloudMessage_" + std::string(message));
    // The names go into the keys letter by letter, so they must be spelt here as in the tables:
    // fetchDevice needs the text noReply_fetchDevice.
    for (const char* operation : {"createAccount",
                                  "accountLogin",
                                  "forgotAccount",
                                  "fetchCloudVersion",
                                  "fetchDevice",
                                  "disconnectDevice",
                                  "findUserViaEmail",
                                  "frindUserRequest",
                                  "friendUser",
                                  "unfriendUser",
                                  "findMatches",
                                  "joinMatch",
                                  "declineMatchInvite",
                                  "fetchTournament",
                                  "withdrawFromMatch",
                                  "withdrawFromTournament",
                                  "fetchMatchAsOwner",
                                  "fetchMatchScores",
                                  "inviteArcherToMatch",
                                  "uninviteArcherToMatch",
                                  "activateAccount",
                                  "resendActivateCode",
                                  "purgeDeviceState",
                                  "fetchArcherJournal",
                                  "fetchReportArcherData",
                                  "fetchRoundDetails",
                                  "fetchRoundTypeCounts",
                                  "fetchReportRoundTypeCounts",
                                  "fetchFaceGroupCounts",
                                  "fetchReportFaceGroupCounts",
                                  "fetchShotData",
                                  "fetchReportDigest",
                                  "masterDeleteRowFromServer",
                                  "masterPushRowToServer",
                                  "startDeviceSync",
                                  "masterSyncPushTableState",
                                  "masterSyncDifference",
                                  "masterSyncDeletesRequestedByServer",
                                  "masterSyncPushRecordsToServer",
                                  "masterSyncPullRecords",
                                  "masterSyncComplete",
                                  "countRecordsToPull",
                                  "pullChangeRecords"})
        keys.push_back("noReply_" + std::string(operation));
}

}  // namespace

// One call for each family of keys.
Keys computedKeys() {
    // A key listed here counts as used. One that stays after the code has stopped composing it
    // keeps its text from being reported as unused.
    Keys keys;
    // An enumeration has to be named here for its keys to be known; nothing finds the types by
    // itself.
    addEnumerations<Aspect, LogEntryExerciseType, LogEntryShotType, XEnumArcherMatchStatus, XEnumBowType,
                    XEnumCategoryType, XEnumCloudStateType, XEnumDistanceType, XEnumEntryType, XEnumEventType,
                    XEnumGroupIconColor, XEnumGroupIconType, XEnumHandednessType, XEnumLanguageType,
                    XEnumLogEntryType, XEnumLogLevel, XEnumMatchOpponentType, XEnumMatchStatus,
                    XEnumMatchType, XEnumMediaSubjectType, XEnumMediaType, XEnumMessageType, XEnumMetricType,
                    XEnumNoteType, XEnumNotificationType, XEnumParticipationPolicy, XEnumRelationStatus,
                    XEnumRelationType, XEnumSequenceType, XEnumShotType, XEnumSkillLevel, XEnumTeamType,
                    XEnumTournamentType, XEnumUserType, reports::Comparison>(keys);
    addMeasurements(keys);
    addAnalyses(keys);
    addCloudMessages(keys);
    for (const auto gender : databaseConstants::archeryGenderList)
        keys.push_back("gender_" + std::string(gender));
    // Each call has a DatabaseRun of its own, which ends before the next edition's begins. Rows
    // found in both editions put their keys into the list twice.
    for (const Edition edition : {Edition::Archer, Edition::Coach}) addBuiltInRows(keys, edition);
    return keys;
}

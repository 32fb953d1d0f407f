/*
 * Looks up what belongs to an enum value beyond its stored word: thresholds, text keys, picture
 * paths, button names and short lists of journal entries. Two constexpr tables are indexed
 * directly with the number of the value, so their rows must follow the order of declaration, which
 * a static_assert checks for each. Text keys are built from stored words, and the functions that
 * return finished texts pass such a key to tr().
 */
#include "data/enums.h"

#include "base/Error.h"
#include "base/appConstants.h"

namespace {

using namespace appConstants;
using Entry = XEnumLogEntryType;

// For tables that are indexed by a value: there must be one row for each, in their order.
template <class Row, std::size_t count>
constexpr bool hasRowForEachValue(const Row (&rows)[count]) {
    std::size_t next = 0;
    // The sizes are compared too, since a row missing at the end would leave the others in order.
    // With INTERMEDIATE and ADVANCED swapped, the row at position 1 has the value 2, and the build
    // stops.
    return count == enumDataOf<decltype(Row::value)>.values.size() &&
           std::ranges::all_of(rows, [&next](const Row& row) { return std::size_t(row.value) == next++; });
}

struct Clustering {
    XEnumSkillLevel value;
    double distance, density;
};
constexpr Clustering clusterings[] = {
    {XEnumSkillLevel::BEGINNER, clusteringDistanceThresholdBeginner, clusteringDensityFactorBeginner},
    {XEnumSkillLevel::INTERMEDIATE, clusteringDistanceThresholdIntermediate,
     clusteringDensityFactorIntermediate},
    {XEnumSkillLevel::ADVANCED, clusteringDistanceThresholdExpert, clusteringDensityFactorExpert},
};
static_assert(hasRowForEachValue(clusterings));

struct EntryLook {
    Entry value;
    std::string_view button, watermark;
};
// clang-format off
constexpr EntryLook entryLooks[] = {
    {Entry::TEXT,                 "LOGENTRY_COMMENT",            "btns2/logEntry/comment.png"},
    {Entry::CHANGE,               "LOGENTRY_CHANGE",             "btns2/edit/delta.png"},
    {Entry::SHOTS,                "",                            "qelIcons/unscoredShots.png"},
    {Entry::EXERCISE,             "LOGENTRY_EXERCISE",           "btns2/logEntry/exercise.png"},
    {Entry::ARCHER,               "LOGENTRY_ARCHER",             "btns2/logEntry/archer.png"},
    {Entry::EVENT,                "LOGENTRY_EVENT",              "btns2/logEntry/event.png"},
    {Entry::ROUND,                "LOGENTRY_ROUND",              "btns2/logEntry/round.png"},
    {Entry::ROUND_TYPE,           "LOGENTRY_ROUNDTYPE",          "btns2/nav/roundType.png"},
    {Entry::LOCATION,             "LOGENTRY_LOCATION",           "btns2/logEntry/location.png"},
    {Entry::BOW_COMMENT,          "LOGENTRY_BOWCOMMENT",         "btns2/nav/bow.png"},
    {Entry::QUIVER_COMMENT,       "LOGENTRY_QUIVERCOMMENT",      "btns2/nav/quiver.png"},
    {Entry::EQUIP_CONFIG_COMMENT, "LOGENTRY_EQUIPCONFIGCOMMENT", "btns2/logEntry/equipConfigComment.png"},
    {Entry::EQUIP_CONFIG_METRIC,  "LOGENTRY_EQUIPCONFIGMETRIC",  "btns2/logEntry/equipConfigMetric.png"},
};
// clang-format on
static_assert(hasRowForEachValue(entryLooks));

// ROUND_TYPE with the ending _name gives db_enumLogEntryType_ROUND_TYPE_name. Each type has three
// such keys, with _name, _desc and _longDesc.
std::string entryKey(Entry type, std::string_view ending) {
    return std::string(enumDataOf<Entry>.keyPrefix).append(stored(type)).append(ending);
}

}  // namespace

// The level must be a declared value, as the index is not checked.
double getClusteringDistanceThreshold(XEnumSkillLevel level) {
    return clusterings[std::size_t(level)].distance;
}

double getClusteringDensityThreshold(XEnumSkillLevel level) {
    return clusterings[std::size_t(level)].density;
}

// Reads the beginner's row and not its constant, so a change to that row reaches this default too.
double getDefaultClusteringDistanceThreshold() {
    return getClusteringDistanceThreshold(XEnumSkillLevel::BEGINNER);
}

double getDefaultDensityThreshold() {
    return getClusteringDensityThreshold(XEnumSkillLevel::BEGINNER);
}

// The prefix differs from the enum's own by the word Desc: CARD gives db_enumEntryTypeDesc_CARD.
std::string descriptionKey(XEnumEntryType type) {
    return "db_enumEntryTypeDesc_" + std::string(stored(type));
}

std::string getDescriptionString(XEnumEntryType type) {
    return tr(descriptionKey(type));
}

std::string_view iconPath(XEnumArcherMatchStatus status) {
    if (status == XEnumArcherMatchStatus::JOINED) return "icons/linked.png";
    if (status == XEnumArcherMatchStatus::INVITED) return "icons/invited.png";
    // UNJOINED, UNINVITED and DECLINED share this picture, and a status added later would get it
    // too.
    return "icons/unlinked.png";
}

std::string iconPath(XEnumGroupIconType shape) {
    // The stored word is part of the file name, capitals included: SHIELD gives
    // groups/groupSHIELD.png.
    return "groups/group" + std::string(stored(shape)) + ".png";
}

std::string displayKey(Entry type) {
    return entryKey(type, "_name");
}

std::string descriptionKey(Entry type) {
    return entryKey(type, "_desc");
}

std::string longDescriptionKey(Entry type) {
    return entryKey(type, "_longDesc");
}

std::string getDescriptionString(Entry type) {
    return tr(descriptionKey(type));
}

std::string getLongDescriptionString(Entry type) {
    return tr(longDescriptionKey(type));
}

std::string_view toButtonName(Entry type) {
    const std::string_view button = entryLooks[std::size_t(type)].button;
    if (button.empty()) throw Error("We do not understand the given enum: " + std::string(stored(type)));
    return button;
}

std::string_view getWaterMarkImagePath(Entry type) {
    return entryLooks[std::size_t(type)].watermark;
}

// This list and those below are written out by hand, so a type added to the enum appears in none
// of them until it is entered.
std::vector<Entry> fetchLogEnums() {
    return {Entry::TEXT, Entry::CHANGE, Entry::EXERCISE};
}

std::vector<Entry> fetchCoachLogEnums() {
    return {Entry::TEXT};
}

std::vector<Entry> fetchEventAndLocationEnums() {
    return {Entry::EVENT, Entry::LOCATION};
}

std::vector<Entry> fetchRoundAndTypeEnums() {
    return {Entry::ROUND, Entry::ROUND_TYPE};
}

std::vector<Entry> fetchArcherEnums() {
    return {Entry::ARCHER};
}

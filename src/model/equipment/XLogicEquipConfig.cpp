/*
 * Ties one bow to one quiver and answers questions about the pair by asking both. The two are held
 * as UUIDs and fetched at each call of bow() or quiver(), so the methods that need them also
 * handle a missing one. The type of the bow selects the possible measurements, which in turn shape
 * the journal entries on offer. A setup without a name of its own is shown under the names of its
 * parts.
 */
#include "model/equipment/XLogicEquipConfig.h"

#include <algorithm>

#include "base/Error.h"
#include "base/text/validate.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/builtInName.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/inside/ownership.h"
#include "model/inside/softDeletion.h"
#include "model/journal/XLogicLogEntry.h"

namespace {

using Entry = XEnumLogEntryType;

// One row for each pair of bow type and measurement, so a measurement that suits both types is
// listed twice. A bow type without a row here has no measurements.
struct Measurable {
    XEnumBowType bow;
    const Measurement* measurement;
};
// clang-format off
constexpr Measurable measurables[] = {
    {XEnumBowType::RECURVE,  findMeasurement("RECURVE_BRACE")},
    {XEnumBowType::RECURVE,  findMeasurement("RECURVE_TILLER")},
    {XEnumBowType::RECURVE,  findMeasurement("NOCKHEIGHT")},
    {XEnumBowType::RECURVE,  findMeasurement("DRAWWEIGHT")},
    {XEnumBowType::COMPOUND, findMeasurement("NOCKHEIGHT")},
    {XEnumBowType::COMPOUND, findMeasurement("DRAWWEIGHT")},
};
// clang-format on

}  // namespace

Ptr<XLogicEquipConfig> XLogicEquipConfig::fetchMostRecentEquipConfig(const Uuid& owner) {
    // If several setups have the same updated_at, the one with the highest rowid wins.
    return firstOf(
        load<XLogicEquipConfig>("ownerUUID=:owner AND isDeleted<>1 ORDER BY updated_at DESC, rowid DESC",
                                {{"owner", owner}}, Sharing::Shared));
}

std::vector<Ptr<XLogicEquipConfig>> XLogicEquipConfig::fetchActiveEquipConfigsForArcher(const Uuid& archer) {
    auto setups = load<XLogicEquipConfig>("ownerUUID=:owner AND isDeleted<>1 ORDER BY rowid",
                                          {{"owner", archer}}, Sharing::Shared);
    // Sorted here and not in SQL, because the shown name may be translated or put together from
    // bow and quiver, and so is in no column. The stable sort keeps setups with equal names in the
    // rowid order of the query.
    std::ranges::stable_sort(setups, {}, &XLogicEquipConfig::getDisplayString);
    return setups;
}

std::optional<std::string> XLogicEquipConfig::isNameValid(std::string_view newName,
                                                          const std::optional<Uuid>& current) {
    return freeName("equipConfig", newName, current);
}

void XLogicEquipConfig::columns(Columns& column) {
    column("bowUUID", bowUUID, Once);
    column("quiverUUID", quiverUUID, Once);
}

void XLogicEquipConfig::save() {
    if (isReadOnly) return;
    demandOwn(*this);
    // A read-only setup is skipped silently above, but a missing bow or quiver is an error. The
    // name may stay empty, as getDisplayString() then makes one up from the parts.
    if (bowUUID.isEmpty()) throw Error("bow cannot be nil when saving an XLogicEquipConfig");
    if (quiverUUID.isEmpty()) throw Error("quiver cannot be nil when saving an XLogicEquipConfig");
    Equipment::save();
}

bool XLogicEquipConfig::markDeleted() {
    if (!isOwnElseTell(*this)) return false;
    // Holds a reference until the method returns: uncache() may drop another one, and this object
    // is still written to afterwards, when isDeleted takes the result.
    const auto alive = weak_from_this().lock();
    return isDeleted = deleteSoftly(*this, "Unable to execute mark equipConfig as deleted.", [this] {
               changeLog().saveTableRecord(table(), uuid, false);
               markErased();
               db().uncache(table(), uuid);
           });
}

bool XLogicEquipConfig::isStarter() const {
    // A setup counts as a starter only while it has no name and both parts are unchanged. Renaming
    // just its bow is enough to end that, and so is a bow or quiver that cannot be fetched.
    return !name && bow() && bow()->isStarter() && quiver() && quiver()->isStarter();
}

bool XLogicEquipConfig::isUsed() const {
    // A SELECT of EXISTS gives one row even if nothing matches, so the result can be dereferenced.
    // The general check runs only if none of these three tables refers to the setup.
    return *db().first<bool>(
               "SELECT EXISTS (SELECT 1 FROM user WHERE currentEquipConfigUUID=:uuid)"
               " OR EXISTS (SELECT 1 FROM sighting WHERE equipConfigUUID=:uuid)"
               " OR EXISTS (SELECT 1 FROM shot WHERE equipConfigUUID=:uuid)",
               {{"uuid", uuid}}) ||
           Equipment::isUsed();
}

Ptr<XLogicBow> XLogicEquipConfig::bow() const {
    return fetch<XLogicBow>(bowUUID);
}

Ptr<XLogicQuiver> XLogicEquipConfig::quiver() const {
    return fetch<XLogicQuiver>(quiverUUID);
}

std::vector<const Measurement*> XLogicEquipConfig::fetchMetricsPossible() const {
    const auto itsBow = bow();
    std::vector<const Measurement*> possible;
    // The result keeps the order of the table: four measurements for a recurve bow, two for a
    // compound bow, none if the bow is missing.
    for (const Measurable& row : measurables)
        if (itsBow && row.bow == itsBow->bowTypeEnum) possible.push_back(row.measurement);
    return possible;
}

std::optional<std::string> XLogicEquipConfig::fetchSettingString(const Measurement& measurement) const {
    const auto entry =
        XLogicLogEntry::fetchMostRecentForObjectOfType(uuid, Entry::EQUIP_CONFIG_METRIC, measurement.type);
    // Only the newest entry is looked at: if it lacks a unit or a value, there is no result, even
    // if an older entry is complete. A stored value of 0 is still shown.
    if (!entry || !entry->unitType || !entry->intValue) return {};
    return amountString(measurement, *entry->unitType, *entry->intValue);
}

std::string XLogicEquipConfig::getDisplayString() const {
    // Comes before the check of the parts, so a named setup keeps its name even if its bow or
    // quiver is missing. The joined name below is cut, since two names together can exceed the
    // limit for one.
    if (name) return translatedName(*name);
    if (!bow() || !quiver()) return "";
    const std::string both = bow()->getDisplayString() + " / " + quiver()->getDisplayString();
    return std::string(validate::cutTo(both, validate::maxLengthName));
}

std::vector<JournalKind> XLogicEquipConfig::fetchJournalingPossible() const {
    if (!bow()) return {};
    std::vector<JournalKind> kinds{{Entry::EQUIP_CONFIG_COMMENT}};
    // The metric kind is left out, not offered with an empty list, if the type of bow has no
    // measurements.
    if (const auto measurements = fetchMetricsPossible(); !measurements.empty())
        kinds.push_back({Entry::EQUIP_CONFIG_METRIC, measurements});
    kinds.push_back({Entry::BOW_COMMENT});
    kinds.push_back({Entry::QUIVER_COMMENT});
    return kinds;
}

RecordTypeToUUIDMap XLogicEquipConfig::fetchLogEntryRecordTypeToUUIDMap() const {
    // Comments on the bow and the quiver go under their own UUIDs, not under that of the setup, so
    // setups that share a bow point to the same bow comments.
    return {{Entry::EQUIP_CONFIG_COMMENT, {uuid}},
            {Entry::EQUIP_CONFIG_METRIC, {uuid}},
            {Entry::BOW_COMMENT, {bowUUID}},
            {Entry::QUIVER_COMMENT, {quiverUUID}}};
}

/*
 * Reads, creates and removes journal entries and puts their subjects and measurements into words.
 * Lists pass through newestFirst, which fixes their order; the public fetches add conditions in
 * SQL or drop entries afterwards. The table of subjects decides two things at once: which types
 * are about another record, and how the title of that record is found. An entry and its picture
 * are tied by the entry's identifier, which media looks up and erase uses to remove both.
 */
#include "model/journal/XLogicLogEntry.h"

#include <algorithm>

#include "base/Error.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/sync/serverDeletions.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

using Type = XLogicLogEntry::Type;
using Entries = XLogicLogEntry::Entries;

// Each type of record gives its own plain function, so that a Subject can hold its address; rounds
// put another lookup in place of fetch.
template <class T, auto find = fetch<T>>
std::optional<std::string> titleOf(const Uuid& uuid) {
    const Ptr<T> record = find(uuid);
    return record ? std::optional(record->getDisplayString()) : std::nullopt;
}

struct Subject {
    Type type;
    std::optional<std::string> (*title)(const Uuid&);  // none: the record is not on this device
};
// The other types are about their owner.
// clang-format off
constexpr Subject subjects[] = {
    {Type::ARCHER,               titleOf<XLogicUser>},
    {Type::EVENT,                titleOf<XLogicEvent>},
    {Type::ROUND,                titleOf<XLogicRound, XLogicRound::fetchRoundIfExists>},
    {Type::ROUND_TYPE,           titleOf<XLogicRoundType>},
    {Type::LOCATION,             titleOf<XLogicLocation>},
    {Type::BOW_COMMENT,          titleOf<XLogicBow>},
    {Type::QUIVER_COMMENT,       titleOf<XLogicQuiver>},
    {Type::EQUIP_CONFIG_COMMENT, titleOf<XLogicEquipConfig>},
    {Type::EQUIP_CONFIG_METRIC,  titleOf<XLogicEquipConfig>},
};
// clang-format on

bool isAmong(const auto& values, const auto& value) {
    return std::ranges::find(values, value) != std::end(values);
}

bool passes(const XLogicLogEntry::Filters& filters, Type type) {
    // No filter lets every type pass, but an empty list lets none pass.
    return !filters || isAmong(*filters, type);
}

// Entries of the same date are ordered by rowid, the higher first. Without a limit -1 is used,
// which SQLite reads as no limit. The condition becomes part of the SQL text, so values belong in
// params.
Entries newestFirst(const std::string& where, Params params, std::optional<int> limit = {}) {
    return load<XLogicLogEntry>(
        where + " ORDER BY date DESC, rowid DESC LIMIT " + std::to_string(limit.value_or(-1)), params,
        Sharing::Shared);
}

Entries changesOf(const Uuid& owner, int limit) {
    return newestFirst("ownerUUID=:owner AND logEntryType=:type", {{"owner", owner}, {"type", Type::CHANGE}},
                       limit);
}

}  // namespace

Ptr<XLogicLogEntry> XLogicLogEntry::newFor(const Uuid& ownerUUID, Type type,
                                           const std::optional<Uuid>& recordUUID) {
    const auto entry = create<XLogicLogEntry>();
    entry->uuid = utilsUUID::getUUID();
    entry->ownerUUID = ownerUUID;
    entry->logEntryTypeEnum = type;
    entry->recordUUID = recordUUID;
    entry->date = Clock::epoch();
    return entry;
}

Ptr<XLogicLogEntry> XLogicLogEntry::populateFauxLogEntry(const Json& serverRecord) {
    const auto entry = std::make_shared<XLogicLogEntry>();
    try {
        entry->fill(serverRecord);
    } catch (const Error&) {
        XLogicSyslog::warnOnce("Unable to read a journal entry of the service");
        return nullptr;
    }
    const auto picture = uuidIn(serverRecord, "mediaUUID");
    // A picture on this device takes precedence; only otherwise are its identifier and size kept,
    // with 0 for a missing width or height.
    if (picture && !entry->media())
        entry->mediaData = {*picture, member<int>(serverRecord, "mediaWidth").value_or(0),
                            member<int>(serverRecord, "mediaHeight").value_or(0)};
    return entry;
}

bool XLogicLogEntry::isAboutItsOwner(Type type) {
    // A type counts as about its owner by having no row in subjects, so a new type that refers to
    // a record needs one there.
    return std::ranges::find(subjects, type, &Subject::type) == std::end(subjects);
}

Entries XLogicLogEntry::fetchForOwner(const Uuid& ownerUUID, const Filters& filters) {
    Entries entries = newestFirst("ownerUUID=:owner", {{"owner", ownerUUID}});
    std::erase_if(entries, [&](const auto& entry) { return !passes(filters, entry->logEntryTypeEnum); });
    return entries;
}

Entries XLogicLogEntry::fetchLogEntriesForOwner(const Uuid& ownerUUID) {
    Entries entries = fetchForOwner(ownerUUID);
    std::erase_if(entries, [](const auto& entry) { return !isAboutItsOwner(entry->logEntryTypeEnum); });
    return entries;
}

int XLogicLogEntry::countLogEntriesForOwner(const Uuid& ownerUUID) {
    // Counts entries about other records too, so it can exceed the size of
    // fetchLogEntriesForOwner. A count without GROUP BY yields one row even if nothing matches,
    // hence the dereference.
    return *db().first<int>("SELECT count(*) FROM logEntry WHERE ownerUUID=:owner", {{"owner", ownerUUID}});
}

Entries XLogicLogEntry::fetchChangeListForOwner(const Uuid& ownerUUID) {
    return changesOf(ownerUUID, 100);
}

Ptr<XLogicLogEntry> XLogicLogEntry::fetchChangeForOwner(const Uuid& changeUUID, const Uuid& ownerUUID) {
    const auto entry = fetch<XLogicLogEntry>(changeUUID);
    // An entry of another type or another owner gives nullptr, just like one that is not found.
    return entry && entry->logEntryTypeEnum == Type::CHANGE && entry->ownerUUID == ownerUUID ? entry
                                                                                             : nullptr;
}

Ptr<XLogicLogEntry> XLogicLogEntry::fetchMostRecentChangeForOwner(const Uuid& ownerUUID) {
    return firstOf(changesOf(ownerUUID, 1));
}

Entries XLogicLogEntry::fetchForObjects(const RecordTypeToUUIDMap& records, const Filters& filters) {
    Entries entries;
    for (const auto& [type, subject] : records) {
        if (!passes(filters, type)) continue;
        // Subtypes are compared as the measurements they stand for, and an empty list admits all
        // entries of the type.
        for (const auto& entry : newestFirst("recordUUID=:record AND logEntryType=:type",
                                             {{"record", subject.uuid}, {"type", type}}))
            if (subject.subTypes.empty() || isAmong(subject.subTypes, entry->fetchSubtypeDetails()))
                entries.push_back(entry);
    }
    // Each query is sorted only within itself: dates 9 and 4 of one record and 7 of another arrive
    // as 9, 4, 7 and become 9, 7, 4. Equal dates keep the order of the queries.
    std::ranges::stable_sort(entries, std::greater(), &XLogicLogEntry::date);
    return entries;
}

Ptr<XLogicLogEntry> XLogicLogEntry::fetchMostRecentForObjectOfType(const Uuid& recordUUID, Type type,
                                                                   std::optional<std::string_view> subType) {
    // A subtype that is not given is bound as NULL, which makes the last condition true for every
    // entry.
    return firstOf(newestFirst("recordUUID=:record AND logEntryType=:type AND (:sub IS NULL OR subType=:sub)",
                               {{"record", recordUUID}, {"type", type}, {"sub", subType}}, 1));
}

Ptr<XLogicLogEntry> XLogicLogEntry::findCurrentUnscoredShotsLogEntryForRecordUUID(LogEntryShotType kind,
                                                                                  const Uuid& recordUUID) {
    if (recordUUID.isEmpty()) throw Error("recordUUID cannot be nil");
    const auto newest = fetchMostRecentForObjectOfType(recordUUID, Type::SHOTS, stored(kind));
    // Only the newest entry of this kind is tested: one from yesterday gives nullptr, even if it
    // is just an hour old.
    return newest && utilsDate::areOfOneDay(newest->date, Clock::epoch()) ? newest : nullptr;
}

int XLogicLogEntry::countEntriesForObject(const Uuid& recordUUID) {
    return *db().first<int>("SELECT count(*) FROM logEntry WHERE recordUUID=:record",
                            {{"record", recordUUID}});
}

void XLogicLogEntry::deleteEntriesForObject(const Uuid& recordUUID) {
    deleteAssociatedLogEntries(recordUUID);
}

void XLogicLogEntry::columns(Columns& column) {
    column("logEntryType", logEntryTypeEnum, Once);
    column("recordUUID", recordUUID, Once);
    column("subType", subType);
    column("date", date);
    column("comment", comment);
    column("unitType", unitType);
    column("intValue", intValue);
    column("floatValue", floatValue);
}

void XLogicLogEntry::erase() {
    if (isReadOnly) return;
    // One transaction, so that neither the picture nor the entry is removed alone.
    Transaction transaction;
    XLogicMedia::deleteMediaForObjectUUID(uuid);
    XLogicSyncable::erase();
    transaction.commit();
}

Ptr<XLogicMedia> XLogicLogEntry::media() const {
    return XLogicMedia::fetchNewestMediaItemForOwningObject(uuid);
}

// Has three outcomes: none for an entry about its owner, the title of the record, or a fallback
// text if recordUUID is missing or its record is not found.
std::optional<std::string> XLogicLogEntry::getProxiedObjectTitleString() const {
    const auto subject = std::ranges::find(subjects, logEntryTypeEnum, &Subject::type);
    if (subject == std::end(subjects)) return {};
    const auto title = recordUUID ? subject->title(*recordUUID) : std::nullopt;
    return title ? *title : tr("xlLogEntry_missingObject");
}

const Measurement* XLogicLogEntry::fetchSubtypeDetails() const {
    return findMeasurement(subType.value_or(""));
}

std::string XLogicLogEntry::getMeasurementString() const {
    const Measurement* measurement = fetchSubtypeDetails();
    // Tests whether a value is present, not its size: a stored 0 is still shown. A missing unit is
    // taken as metric.
    if (!measurement || !intValue) return "";
    return tr(measurement->displayLangKey,
              amountString(*measurement, unitType.value_or(UnitType::METRIC), *intValue));
}

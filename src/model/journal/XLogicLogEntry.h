#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/journalKinds.h"
#include "model/journal/measurements.h"

class XLogicMedia;

// An entry of the journal: about its owner (a note, a change, exercise, unscored shots) or about one record.
class XLogicLogEntry final : public XLogicSyncable {
public:
    using Type = XEnumLogEntryType;
    using Entries = std::vector<Ptr<XLogicLogEntry>>;  // newest first
    using Filters = std::optional<std::vector<Type>>;  // only these types; none: all

    // Unsaved, with the present time. It already has its identifier, so that a picture can refer to it.
    static Ptr<XLogicLogEntry> newFor(const Uuid& ownerUUID, Type,
                                      const std::optional<Uuid>& recordUUID = {});
    static Ptr<XLogicLogEntry> populateFauxLogEntry(
        const Json& serverRecord);      // read-only; nullptr: unreadable
    static bool isAboutItsOwner(Type);  // and not about another record

    static Entries fetchForOwner(const Uuid& ownerUUID, const Filters& = {});
    static Entries fetchLogEntriesForOwner(const Uuid& ownerUUID);  // only entries about the owner
    static int countLogEntriesForOwner(const Uuid& ownerUUID);

    static Entries fetchChangeListForOwner(const Uuid& ownerUUID);  // at most 100
    static Ptr<XLogicLogEntry> fetchChangeForOwner(const Uuid& changeUUID, const Uuid& ownerUUID);
    static Ptr<XLogicLogEntry> fetchMostRecentChangeForOwner(const Uuid& ownerUUID);

    // Entries about these records, of any owner.
    static Entries fetchForObjects(const RecordTypeToUUIDMap&, const Filters& = {});
    static Ptr<XLogicLogEntry> fetchMostRecentForObjectOfType(const Uuid& recordUUID, Type,
                                                              std::optional<std::string_view> subType = {});
    // Only if it is from today.
    static Ptr<XLogicLogEntry> findCurrentUnscoredShotsLogEntryForRecordUUID(LogEntryShotType,
                                                                             const Uuid& recordUUID);
    static int countEntriesForObject(const Uuid& recordUUID);
    static void deleteEntriesForObject(const Uuid& recordUUID);

    const char* table() const override { return "logEntry"; }
    void erase() override;  // with its picture

    Ptr<XLogicMedia> media() const;  // its picture; nullptr: none

    std::string getDisplayString() const { return comment.value_or(""); }
    std::optional<std::string> getProxiedObjectTitleString() const;  // what it is about; none: its owner
    const Measurement* fetchSubtypeDetails() const;                  // nullptr: no known measurement
    std::string getMeasurementString() const;                        // "Tiller: -1 8/32 in"

    Type logEntryTypeEnum = Type::TEXT;
    std::optional<Uuid> recordUUID;      // for SHOTS: the setup with which they were shot
    std::optional<std::string> subType;  // see "journalSubtypes.h"
    std::int64_t date = 0;
    std::optional<std::string> comment;
    std::optional<UnitType> unitType;
    std::optional<int> intValue;  // minutes, shots, or the fractions of a measurement
    std::optional<double> floatValue;

    struct CloudPicture {
        Uuid uuid;
        int width, height;
    };
    std::optional<CloudPicture> mediaData;  // of another user's entry, if not on this device

protected:
    void columns(Columns&) override;
};

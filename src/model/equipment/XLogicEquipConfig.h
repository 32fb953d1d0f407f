#pragma once

#include "model/equipment/Equipment.h"

class XLogicBow;
class XLogicQuiver;

// A setup: one bow with one quiver, which never change. Shots, sight marks and measurements belong to it.
class XLogicEquipConfig final : public Equipment {
public:
    static Ptr<XLogicEquipConfig> fetchMostRecentEquipConfig(const Uuid& owner);  // nullptr: none
    static std::vector<Ptr<XLogicEquipConfig>> fetchActiveEquipConfigsForArcher(const Uuid&);  // by name
    // The trimmed name; none: it is empty, or another setup has it.
    static std::optional<std::string> isNameValid(std::string_view newName,
                                                  const std::optional<Uuid>& current);

    const char* table() const override { return "equipConfig"; }
    void save() override;
    // Does not ask the archer. Afterwards this object cannot be saved. false: refused, and the archer has
    // been told.
    bool markDeleted();

    // nullptr: it is not chosen yet, or not on this device.
    Ptr<XLogicBow> bow() const;
    Ptr<XLogicQuiver> quiver() const;

    std::vector<const Measurement*> fetchMetricsPossible() const;  // depends on the type of its bow
    std::optional<std::string> fetchSettingString(const Measurement&) const;  // the newest one: "8 9/32 in"

    std::string getDisplayString() const override;  // if it has no name: those of bow and quiver
    bool isStarter() const override;
    std::vector<JournalKind> fetchJournalingPossible() const override;
    RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const override;

    Uuid bowUUID, quiverUUID;

protected:
    void columns(Columns&) override;
    bool isUsed() const override;
    NameRule nameRule() const override { return {isNameValid, "equipConfigNameInvalid"}; }
};

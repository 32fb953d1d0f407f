#pragma once

#include "model/equipment/Equipment.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicQuiver.h"

// A setup: one bow with one quiver, for good. Shots, sight marks and measurements belong to it.
class XLogicEquipConfig final : public Equipment {
public:
    static Ptr<XLogicEquipConfig> fetchMostRecentEquipConfig();  // changed last, of any owner; or nullptr
    static std::vector<Ptr<XLogicEquipConfig>> fetchActiveEquipConfigsForArcher(const Uuid&);  // as shown
    // The trimmed name; none: it is empty, or another one has it.
    static std::optional<std::string> isNameValid(std::string_view newName,
                                                  const std::optional<Uuid>& current);

    const char* table() const override { return "equipConfig"; }
    void save() override;
    // Without a question; the object cannot be saved any more. false: refused, and the archer has been told
    // why.
    bool markDeleted();

    // nullptr: not chosen yet, or not on this device.
    Ptr<XLogicBow> bow() const { return fetch<XLogicBow>(bowUUID); }
    Ptr<XLogicQuiver> quiver() const { return fetch<XLogicQuiver>(quiverUUID); }

    std::vector<const Measurement*> fetchMetricsPossible() const;             // by the type of its bow
    std::optional<std::string> fetchSettingString(const Measurement&) const;  // the newest: "8 9/32 in"

    std::string getDisplayString() const override;  // without a name: those of its bow and quiver
    bool isStarter() const override;
    std::vector<JournalKind> fetchJournalingPossible() const override;
    RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const override;

    Uuid bowUUID, quiverUUID;

protected:
    void columns(Columns&) override;
    bool isUsed() const override;
    NameRule nameRule() const override { return {isNameValid, "equipConfigNameInvalid"}; }
};

#pragma once

#include "data/enums.h"
#include "model/equipment/Equipment.h"

class XLogicBow final : public Equipment {
public:
    static Ptr<XLogicBow> newFor(const Uuid& archerUUID);  // unsaved; type and hand are those of the last one
    static std::vector<Ptr<XLogicBow>> fetchActiveBowsOwnedBy(const Uuid& archerUUID);  // sorted by name
    // The trimmed name; none: it is empty, or another bow has it.
    static std::optional<std::string> isBowNameValid(std::string_view newName,
                                                     const std::optional<Uuid>& current);

    const char* table() const override { return "bow"; }
    void save() override;

    model::Deletion canDelete() const;
    // Asks the archer, or tells them why it cannot be deleted. For the current bow the callback is not
    // called.
    void deleteBow(Scope& owner, DeleteCleanup);

    std::string getDisplayString() const override { return shownName(langKey); }
    bool isStarter() const override {
        return isStarterName(langKey, name) && handednessTypeEnum == XEnumHandednessType::UNKNOWN;
    }
    std::vector<JournalKind> fetchJournalingPossible() const override;
    RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const override;

    Uuid archerUUID;
    std::optional<std::string> langKey;  // only of a starter bow
    XEnumBowType bowTypeEnum = XEnumBowType::RECURVE;
    XEnumHandednessType handednessTypeEnum = XEnumHandednessType::UNKNOWN;
    bool isSample = false;

protected:
    void columns(Columns&) override;
    bool isUsed() const override { return isUsedAs("bowUUID") || Equipment::isUsed(); }
    NameRule nameRule() const override { return {isBowNameValid, "sceneOverlayEditBowInvalidName"}; }
};

#pragma once

#include "data/enums.h"
#include "model/equipment/Equipment.h"

class XLogicBow final : public Equipment {
public:
    static Ptr<XLogicBow> newFor(const Uuid& archerUUID);  // unsaved; type and hand of the bow saved last
    static std::vector<Ptr<XLogicBow>> fetchActiveBowsOwnedBy(const Uuid& archerUUID);  // by stored name
    // The trimmed name; none: it is empty, or another one has it.
    static std::optional<std::string> isBowNameValid(std::string_view newName,
                                                     const std::optional<Uuid>& current);

    const char* table() const override { return "bow"; }
    void save() override;

    model::Deletion canDelete() const;
    // Asks, or says why not. For the current bow nobody is called back.
    void deleteBow(Scope& owner, DeleteCleanup);

    std::string getDisplayString() const override { return shownName(langKey); }
    bool isStarter() const override {
        return isStarterName(langKey, name) && handednessTypeEnum == XEnumHandednessType::UNKNOWN;
    }
    std::vector<JournalKind> fetchJournalingPossible() const override;
    RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const override;

    Uuid archerUUID;
    std::optional<std::string> langKey;  // of a starter bow
    XEnumBowType bowTypeEnum = XEnumBowType::RECURVE;
    XEnumHandednessType handednessTypeEnum = XEnumHandednessType::UNKNOWN;
    bool isSample = false;

protected:
    void columns(Columns&) override;
    bool isUsed() const override { return isUsedAs("bowUUID") || Equipment::isUsed(); }
    NameRule nameRule() const override { return {isBowNameValid, "sceneOverlayEditBowInvalidName"}; }
};

#pragma once

#include "data/constants/databaseConstants.h"
#include "model/equipment/Equipment.h"

class XLogicArrow;
class XLogicShaft;

// Arrows of one shaft. There are always 24 records, of which the first `arrowCount` are in use.
class XLogicQuiver final : public Equipment {
public:
    static Ptr<XLogicQuiver> newFor(const Uuid& archerUUID);                              // unsaved
    static std::vector<Ptr<XLogicQuiver>> fetchActiveQuiversOwnedBy(const Uuid& archer);  // sorted by name
    // The trimmed name; none: it is empty, or another quiver has it.
    static std::optional<std::string> isQuiverNameValid(std::string_view newName,
                                                        const std::optional<Uuid>& current);

    const char* table() const override { return "quiver"; }
    void save() override;  // the first time it also creates its arrows

    model::Deletion canDelete() const;
    // Asks the archer, or tells them why it cannot be deleted. For the current quiver the callback is not
    // called.
    void deleteQuiver(Scope& owner, DeleteCleanup);

    Ptr<XLogicShaft> shaft() const;
    Ptr<XLogicArrow> arrow(int number) const;  // from 1; nullptr: there is none

    std::string getDisplayString() const override { return shownName(langKey); }
    bool isStarter() const override {
        return isStarterName(langKey, name) && arrowCount == XLogicQuiver().arrowCount;
    }
    std::string getNameAndCount() const;  // "Indoor arrows (12)"
    std::vector<JournalKind> fetchJournalingPossible() const override;
    RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const override;

    Uuid archerUUID;
    std::optional<std::string> langKey;  // only of a starter quiver
    Uuid shaftUUID = databaseConstants::shaftMidsizeUUID;
    int arrowCount = 12;
    bool isSample = false;
    std::vector<Ptr<XLogicArrow>> arrows;  // by number

protected:
    void columns(Columns&) override;
    bool isUsed() const override { return isUsedAs("quiverUUID") || Equipment::isUsed(); }
    NameRule nameRule() const override { return {isQuiverNameValid, "sceneOverlayEditQuiverInvalidName"}; }
    void loaded() override;

private:
    void makeArrows();
};

#pragma once

#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "model/Deletion.h"

// A place where the archer shoots.
class XLogicLocation final : public XLogicSyncable {
public:
    static std::vector<Ptr<XLogicLocation>> fetchAllLocationRows();  // that can be chosen, of any owner

    // A location that the service sends with a tournament. If it is known here, only its name changes.
    struct Received {
        Uuid uuid, ownerUUID;
        std::string name;
    };
    static Ptr<XLogicLocation> createOrUpdate(const Received&);

    // false for "unspecified" and "virtual", which are no real places.
    static bool takesNotes(const Uuid& location);

    const char* table() const override { return "location"; }
    void save() override;

    model::Deletion canDelete() const;
    void deleteLocation(Scope& owner, DeleteCleanup);  // asks the archer, or tells them why not

    std::string getDisplayString() const;

    std::string name;
    bool isDeleted = false;  // can no longer be chosen, but its events still show it

protected:
    void columns(Columns&) override;
};

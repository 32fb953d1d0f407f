#pragma once

#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "model/Deletion.h"

// A place where the archer shoots.
class XLogicLocation final : public XLogicSyncable {
public:
    static std::vector<Ptr<XLogicLocation>> fetchAllLocationRows();  // those to choose from, of any owner

    // The location that comes with a tournament of the service. Of a known one only the name is taken.
    struct Received {
        Uuid uuid, ownerUUID;
        std::string name;
    };
    static Ptr<XLogicLocation> createOrUpdate(const Received&);

    // false: it stands for no place, or for many. A note about it would belong to events that have nothing in
    // common.
    static bool takesNotes(const Uuid& location);

    const char* table() const override { return "location"; }
    void save() override;

    model::Deletion canDelete() const;
    void deleteLocation(Scope& owner, DeleteCleanup);  // asks, or says why not

    std::string getDisplayString() const;

    std::string name;
    bool isDeleted = false;  // it is not offered any more, but its events still show it

protected:
    void columns(Columns&) override;
};

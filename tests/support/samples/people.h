#pragma once

#include <string>

#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"

// People whom the service has brought to this device.
namespace people {

struct Person {
    std::string name;
    XEnumUserType type = XEnumUserType::ARCHER;
    std::optional<std::string> email{}, phone{};
};

inline Ptr<XLogicUser> meet(const Person& person) {
    const auto user = create<XLogicUser>();
    user->uuid = user->ownerUUID = utilsUUID::getUUID();
    user->name = person.name;
    user->typeEnum = person.type;
    user->email = person.email;
    user->phone = person.phone;
    user->save();
    return user;
}

// A relation between the current user and this person. The person has asked for it, unless `iAsked`.
inline Ptr<XLogicRelation> relate(const Person& person, XEnumRelationStatus status, bool iAsked = false) {
    const auto me = fetchCurrentUser(), other = meet(person);
    const auto relation = create<XLogicRelation>();
    relation->requesterUUID = iAsked ? me->uuid : other->uuid;
    relation->receiverUUID = iAsked ? other->uuid : me->uuid;
    relation->statusEnum = status;
    relation->typeEnum =
        me->typeEnum == other->typeEnum ? XEnumRelationType::ARCHER_ARCHER : XEnumRelationType::ARCHER_COACH;
    relation->save();
    return relation;
}

}  // namespace people

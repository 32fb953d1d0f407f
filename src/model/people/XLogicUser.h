#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/constants/userConstants.h"
#include "data/enums.h"

class XLogicEquipConfig;
class XLogicMedia;
class XLogicRelation;
class XLogicUserGroup;

// A person: the archer or coach of this device, or someone related to them. Users come with the first
// database or from the service; the app creates none.
class XLogicUser final : public XLogicSyncable {
public:
    // Both throw if the user is not of the expected type, and the first also if there is none.
    static Ptr<XLogicUser> fetchUser(const Uuid&, std::optional<XEnumUserType> expected = {});
    static Ptr<XLogicUser> fetchIfExists(const std::optional<Uuid>&,
                                         std::optional<XEnumUserType> expected = {});

    struct Stored {
        Ptr<XLogicUser> user;  // nullptr: refused; the system log has a line
        bool isNew = false;
    };
    static Stored createOrUpdate(const Json& serverRecord);

    const char* table() const override { return "user"; }
    void save() override;

    std::string getDisplayString() const;
    std::string getCandidateCloudUsername() const;
    std::string getPhoneString() const;
    std::string getDateOfBirthString() const;

    double getClusteringDistanceThreshold() const;
    double getClusteringDensityThreshold() const;

    Ptr<XLogicEquipConfig> fetchCurrentEquipConfig() const;  // nullptr: none, or not on this device
    bool setCurrentEquipConfig(const XLogicEquipConfig&);    // also writes a journal entry; false: no change

    int fetchLogEntryCount() const;  // entries about this user

    Ptr<XLogicMedia> profileMedia() const;  // the newest picture of the user; nullptr: none
    std::optional<Uuid> getProfileMediaUUID() const;
    void deleteProfileMedia();

    // Relations of any status, at most one with each other user, oldest first.
    std::vector<Ptr<XLogicRelation>> fetchRelations(XEnumRelationType) const;
    std::vector<Ptr<XLogicRelation>> fetchArcherArcherRelations() const;
    std::vector<Ptr<XLogicRelation>> fetchArcherCoachRelations() const;
    Ptr<XLogicUser> findRelatedUser(const Uuid&) const;
    // Those who are connected, friends first: this user can invite them and write to them.
    std::vector<Ptr<XLogicUser>> fetchRelatedArchers() const;

    // The groups of the current user; those without members come last.
    static std::vector<Ptr<XLogicUserGroup>> fetchUserGroups();

    XEnumUserType typeEnum = XEnumUserType::ARCHER;
    std::optional<std::string> name, email, phone, gender;
    std::string visibility{databaseConstants::cloudVisibility_private};
    std::optional<std::int64_t> dateOfBirth;
    std::optional<XEnumSkillLevel> skillLevel;
    std::optional<Uuid> currentEquipConfigUUID;
    std::optional<Uuid> profileMediaUUID;  // not stored; for users whose picture may only be in the service

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    std::vector<Ptr<XLogicRelation>> relations() const;  // first those between archers

    void take(const Json& serverRecord);
    bool repairCurrentEquipConfig();  // true: the user of this device has changed and must be saved

    std::string syncState_ = "deprecated";
};

Ptr<XLogicUser> fetchCurrentUser();
Ptr<XLogicUser> getOwningUser(const XLogicSyncable&);  // nullptr: not on this device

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

// A person that the app knows: this device's own archer or coach, or someone related to them in the cloud.
// Users come with the first database or from the service; the device makes none.
class XLogicUser final : public XLogicSyncable {
public:
    // Both throw for a user of another type than the expected one; the first also when there is none.
    static Ptr<XLogicUser> fetchUser(const Uuid&, std::optional<XEnumUserType> expected = {});
    static Ptr<XLogicUser> fetchIfExists(const std::optional<Uuid>&,
                                         std::optional<XEnumUserType> expected = {});

    struct Stored {
        Ptr<XLogicUser> user;  // nullptr: the record is refused, and the system log has a line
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

    Ptr<XLogicEquipConfig> fetchCurrentEquipConfig() const;  // nullptr: a coach, or an archer without any
    bool setCurrentEquipConfig(const XLogicEquipConfig&);    // noted in the journal; false: it is already

    int fetchLogEntryCount() const;  // of the entries about this user

    Ptr<XLogicMedia> profileMedia() const;  // the newest picture that belongs to the user, or nullptr
    std::optional<Uuid> getProfileMediaUUID() const;
    void deleteProfileMedia();

    // Relations in any status, at most one for each other user; in the order of their rows.
    std::vector<Ptr<XLogicRelation>> fetchRelations(XEnumRelationType) const;
    std::vector<Ptr<XLogicRelation>> fetchArcherArcherRelations() const;
    std::vector<Ptr<XLogicRelation>> fetchArcherCoachRelations() const;
    Ptr<XLogicUser> findRelatedUser(const Uuid&) const;
    // Those who have agreed to it, friends first: whom this user can invite and write to.
    std::vector<Ptr<XLogicUser>> fetchRelatedArchers() const;

    // Of the current user; those without members last.
    static std::vector<Ptr<XLogicUserGroup>> fetchUserGroups();

    XEnumUserType typeEnum = XEnumUserType::ARCHER;
    std::optional<std::string> name, email, phone, gender;
    std::string visibility{databaseConstants::cloudVisibility_private};
    std::optional<std::int64_t> dateOfBirth;
    std::optional<XEnumSkillLevel> skillLevel;
    std::optional<Uuid> currentEquipConfigUUID;
    std::optional<Uuid> profileMediaUUID;  // not stored: of others, whose picture the service may have alone

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    std::vector<Ptr<XLogicRelation>> relations() const;  // those between archers first

    void take(const Json& serverRecord);
    bool repairCurrentEquipConfig();  // true: it is this device's own archer, who must be saved

    std::string syncState_ = "deprecated";
};

Ptr<XLogicUser> fetchCurrentUser();
Ptr<XLogicUser> getOwningUser(const XLogicSyncable&);  // nullptr: not on this device

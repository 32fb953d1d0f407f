/*
 * Manages the people known on this device: the current user, and others whose records the service
 * sends. Such a record passes through createOrUpdate, which checks it, lets take() merge it into
 * the stored user and saves the result. The current setup of the user is checked both there and
 * after loading, because it may refer to one that is not on this device. Relations are read
 * through relations(), which drops incomplete and repeated ones; the other lists of people build
 * on it and rely on that.
 */
#include "model/people/XLogicUser.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>
#include <tuple>

#include "base/Error.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "base/time/utilsDate.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/settings/Setting.h"
#include "data/sync/serverTime.h"
#include "data/sync/utilsCloudState.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/inside/storable.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUserGroup.h"

namespace {

// An absent text stays absent and does not become an empty one.
void trim(std::optional<std::string>& text, std::size_t maxLength) {
    if (text) text = validate::doTrim(*text, maxLength);
}

}  // namespace

Ptr<XLogicUser> fetchCurrentUser() {
    if (db().currentUserUUID.isEmpty())
        throw Error("We would expect that the UUID of the currentUser would be known.");
    return XLogicUser::fetchUser(db().currentUserUUID);
}

Ptr<XLogicUser> getOwningUser(const XLogicSyncable& record) {
    return fetch<XLogicUser>(record.ownerUUID);
}

// For callers that cannot go on without the user: a nil uuid, an unknown user and one of another
// type than expected all throw.
Ptr<XLogicUser> XLogicUser::fetchUser(const Uuid& uuid, std::optional<XEnumUserType> expected) {
    if (uuid.isEmpty()) throw Error("Cannot fetchUser with a nil UUID");
    if (auto user = fetchIfExists(uuid, expected)) return user;
    throw Error("Could not locate the User with UUID = " + std::string(uuid.text()));
}

// nullptr means only that there is no such user. One of the wrong type throws instead, so the two
// cases cannot be confused.
Ptr<XLogicUser> XLogicUser::fetchIfExists(const std::optional<Uuid>& uuid,
                                          std::optional<XEnumUserType> expected) {
    auto user = fetch<XLogicUser>(uuid);
    if (user && expected && user->typeEnum != expected)
        throw Error("Expecting a user of type '" + std::string(stored(*expected)) +
                    "' but got a user of type: " + std::string(stored(user->typeEnum)));
    return user;
}

// An empty result means that nothing was stored, either because the record is unusable or because
// it contradicts the known type; the system log then has an error. Otherwise the result also tells
// whether the user is new here.
XLogicUser::Stored XLogicUser::createOrUpdate(const Json& serverRecord) {
    const auto received = storable<XLogicUser>(serverRecord, {"type"});
    if (!received) {
        XLogicSyslog::error("Unable to store the user " +
                            member<std::string>(serverRecord, "uuid").value_or("?") + " of the service");
        return {};
    }
    auto user = fetchIfExists(received->uuid);
    // Checked before take() touches the user, so that a refused record leaves the known one
    // unchanged.
    if (user && user->typeEnum != received->typeEnum) {
        XLogicSyslog::error("The service has user " + std::string(user->uuid.text()) + " as " +
                            std::string(stored(received->typeEnum)) + ", known here as " +
                            std::string(stored(user->typeEnum)));
        return {};
    }
    const bool isNew = !user;
    if (isNew) user = create<XLogicUser>();

    Transaction transaction;
    user->take(serverRecord);
    user->save();
    if (const auto serverTime = serverTimeOf(serverRecord)) user->setServerUpdateSeconds(serverTime);
    transaction.commit();
    return {user, isNew};
}

void XLogicUser::take(const Json& serverRecord) {
    // Remembers what must survive a record that lacks these fields. If the archer's date of birth
    // is known here and the record has none, the known one is put back below; a date in the record
    // replaces it.
    const auto [birth, time, setup] = std::tuple(dateOfBirth, serverUpdateSeconds, currentEquipConfigUUID);
    // Unlike the three values above, the earlier visibility is not put back: without one in the
    // record, the user counts as private.
    visibility = databaseConstants::cloudVisibility_private;
    takeFields(serverRecord);
    // A user whose record names no owner belongs to themselves.
    if (ownerUUID.isEmpty()) ownerUUID = uuid;
    if (!dateOfBirth) dateOfBirth = birth;
    if (!serverUpdateSeconds) serverUpdateSeconds = time;
    if (!currentEquipConfigUUID) currentEquipConfigUUID = setup;
    // For the current user, the field is left alone.
    if (uuid != db().currentUserUUID) profileMediaUUID = uuidIn(serverRecord, "profileMediaUUID");
    // Comes last, since it depends on the uuid, type and setup that the record may just have
    // changed.
    repairCurrentEquipConfig();
}

void XLogicUser::columns(Columns& column) {
    column("type", typeEnum, Once);
    column("syncState", syncState_, Once);
    column("name", name);
    column("email", email);
    column("phone", phone);
    column("visibility", visibility);
    column("gender", gender);
    column("dateOfBirth", dateOfBirth);
    column("skillLevel", skillLevel);
    column("currentEquipConfigUUID", currentEquipConfigUUID);
}

// Outside an account, the replacement stays on this device: a return to the account would otherwise undo what
// the archer has chosen on another one.
void XLogicUser::loaded() {
    // On a connected device this is reached only if the user had no setup at all, because a lost
    // one is then left as it is. That first choice counts as a change of ours.
    if (repairCurrentEquipConfig())
        store(utilsCloudState::fetchIsDeviceConnected() ? Origin::Ours : Origin::Service);
}

// Only the user of this device gets another setup for a lost one. That of somebody else may still be on its
// way, and what is shot until then must not be stored with a wrong one.
bool XLogicUser::repairCurrentEquipConfig() {
    const bool isOwn = uuid == db().currentUserUUID;
    // This does not count as a repair: the method still returns false, so loaded() does not store
    // the user because of it.
    if (!isOwn && typeEnum == XEnumUserType::COACH) currentEquipConfigUUID.reset();
    if (!isOwn || fetchCurrentEquipConfig()) return false;
    // In an account, so may one that the archer has chosen on another device. New shots already refer to it.
    if (currentEquipConfigUUID && utilsCloudState::fetchIsDeviceConnected()) return false;

    const auto newest = XLogicEquipConfig::fetchMostRecentEquipConfig(uuid);
    // `missing` takes the old reference while the field gets the newest setup, or none. A lost
    // setup without a replacement thus clears the field and still counts as a change. If there was
    // no reference and there is no setup either, the next line returns without a log entry, as for
    // an archer who has not entered a setup yet.
    const auto missing =
        std::exchange(currentEquipConfigUUID, newest ? std::optional(newest->uuid) : std::nullopt);
    if (!missing && !newest) return false;
    XLogicSyslog::warning("Unable to locate the equipConfig with UUID: " +
                          std::string(missing ? missing->text() : "nil"));
    XLogicSyslog::warning(newest ? "Selecting an available equipConfig: " + std::string(newest->uuid.text())
                                 : "Unable to select a equipConfig to use.");
    return true;
}

void XLogicUser::save() {
    // Users get their uuid from elsewhere, as in take(), so it must be set before saving.
    if (uuid.isEmpty()) throw Error("Should never create a user this way");
    trim(name, validate::maxLengthName);
    trim(email, validate::maxLengthEmail);
    trim(phone, validate::maxLengthPhone);
    XLogicSyncable::save();
}

std::string XLogicUser::getDisplayString() const {
    return name && !name->empty() ? *name : tr("xlUser_noName");
}

// Turns each run of blanks into one underscore and copies everything else. For "Ann", two blanks
// and "Lee", the first blank adds '_', the second is skipped because wasBlank is set, and the
// result is "Ann_Lee". Without a name the result is empty, so the caller must be ready for that.
std::string XLogicUser::getCandidateCloudUsername() const {
    std::string candidate;
    bool wasBlank = false;
    for (const char letter : name.value_or("")) {
        const bool isBlank = utilsString::whiteSpace.find(letter) != std::string_view::npos;
        if (!isBlank || !wasBlank) candidate += isBlank ? '_' : letter;
        wasBlank = isBlank;
    }
    return candidate;
}

std::string XLogicUser::getPhoneString() const {
    return phone && !phone->empty() ? *phone : tr("xlUser_noPhone");
}

std::string XLogicUser::getDateOfBirthString() const {
    return dateOfBirth ? utilsDate::formatted(*dateOfBirth, utilsDate::dayPattern) : "";
}

double XLogicUser::getClusteringDistanceThreshold() const {
    // The leading :: is needed, since the method hides the free function of the same name. A user
    // without a skill level gets the default.
    return skillLevel ? ::getClusteringDistanceThreshold(*skillLevel)
                      : getDefaultClusteringDistanceThreshold();
}

double XLogicUser::getClusteringDensityThreshold() const {
    return skillLevel ? ::getClusteringDensityThreshold(*skillLevel) : getDefaultDensityThreshold();
}

Ptr<XLogicEquipConfig> XLogicUser::fetchCurrentEquipConfig() const {
    return fetch<XLogicEquipConfig>(currentEquipConfigUUID);
}

bool XLogicUser::setCurrentEquipConfig(const XLogicEquipConfig& setup) {
    // Choosing the same setup again writes no log entry.
    if (currentEquipConfigUUID == setup.uuid) return false;
    const auto change = XLogicLogEntry::newFor(uuid, XEnumLogEntryType::CHANGE);
    change->comment = tr("xlArcher_switchingEquipSetup", setup.getDisplayString());

    // Keeps the user in existence until the method ends, so that the handler below can still write
    // to the field.
    const auto alive = weak_from_this().lock();
    const auto before = std::exchange(currentEquipConfigUUID, setup.uuid);
    try {
        // The user and the entry about the switch are saved together, so the journal does not
        // report a switch that failed.
        Transaction transaction;
        save();
        change->save();
        transaction.commit();
    } catch (...) {
        // The transaction covers the database only; the field in memory has to be put back by
        // hand.
        currentEquipConfigUUID = before;  // otherwise a second try would do nothing
        throw;
    }
    return true;
}

int XLogicUser::fetchLogEntryCount() const {
    return XLogicLogEntry::countEntriesForObject(uuid);
}

Ptr<XLogicMedia> XLogicUser::profileMedia() const {
    return XLogicMedia::fetchNewestMediaItemForOwningObject(uuid);
}

std::optional<Uuid> XLogicUser::getProfileMediaUUID() const {
    const auto picture = profileMedia();
    // A picture on this device comes first. The stored uuid serves for one that the service has
    // named but that is not here.
    return picture ? picture->uuid : profileMediaUUID;
}

void XLogicUser::deleteProfileMedia() {
    // Without a picture on this device the user is not saved either.
    const auto picture = profileMedia();
    if (!picture) return;
    Transaction transaction;
    picture->erase();
    save();
    transaction.commit();
}

std::vector<Ptr<XLogicRelation>> XLogicUser::relations() const {
    std::vector<Ptr<XLogicRelation>> found;
    std::set<Uuid> others;
    for (auto& relation : load<XLogicRelation>(":user IN (requesterUUID, receiverUUID) ORDER BY rowid",
                                               {{"user", uuid}}, Sharing::Shared)) {
        // Cannot throw here, since the query finds only relations in which this user is one of the
        // two.
        const Uuid& other = relation->otherUUID(uuid);
        // Such a relation does not enter `others`, so a later usable one with the same person is
        // still found. Of several usable ones, the insertion below lets only the oldest row
        // through.
        if (relation->typeEnum == XEnumRelationType::VOID || !fetch<XLogicUser>(other))
            XLogicSyslog::warnOnce("Have a relation entry but fetching the relation failed.");
        else if (others.insert(other).second)
            found.push_back(std::move(relation));
    }
    // Groups the relations by type. The sort must be stable to keep the order of rowid within each
    // type.
    std::ranges::stable_sort(found, {}, &XLogicRelation::typeEnum);
    return found;
}

std::vector<Ptr<XLogicRelation>> XLogicUser::fetchRelations(XEnumRelationType type) const {
    auto found = relations();
    std::erase_if(found, [type](const auto& relation) { return relation->typeEnum != type; });
    return found;
}

std::vector<Ptr<XLogicRelation>> XLogicUser::fetchArcherArcherRelations() const {
    return fetchRelations(XEnumRelationType::ARCHER_ARCHER);
}

std::vector<Ptr<XLogicRelation>> XLogicUser::fetchArcherCoachRelations() const {
    return fetchRelations(XEnumRelationType::ARCHER_COACH);
}

// Answers only for people with whom this user has a relation, whatever its status; for a stranger
// the result is nullptr even if they are on this device. The user's own uuid matches as soon as
// there is one relation.
Ptr<XLogicUser> XLogicUser::findRelatedUser(const Uuid& party) const {
    for (const auto& relation : relations())
        if (party == relation->requesterUUID || party == relation->receiverUUID)
            return fetch<XLogicUser>(party);
    return nullptr;
}

std::vector<Ptr<XLogicUser>> XLogicUser::fetchRelatedArchers() const {
    std::vector<Ptr<XLogicUser>> archers;
    for (const auto& relation : relations())
        if (auto other = relation->getOtherUser(uuid);
            relation->isEstablished() && other->typeEnum == XEnumUserType::ARCHER)
            archers.push_back(std::move(other));
    return archers;
}

std::vector<Ptr<XLogicUserGroup>> XLogicUser::fetchUserGroups() {
    // These are the groups of the current user, whichever user is at hand. They are ordered by the
    // highest uuid among their memberships. A group without members gets NULL, which SQLite takes
    // as the smallest value, so it comes last; rowid settles ties.
    return load<XLogicUserGroup>(
        R"(ownerUUID=:user
           ORDER BY (SELECT max(uuid) FROM userGroupMap WHERE userGroupUUID=userGroup.uuid) DESC, rowid)",
        {{"user", db().currentUserUUID}}, Sharing::Shared);
}

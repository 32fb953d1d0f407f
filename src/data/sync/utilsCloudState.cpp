#include "data/sync/utilsCloudState.h"

#include "base/Machine.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/storage/BuildSettings.h"
#include "data/settings/Key.h"
#include "data/settings/XLogicKeyValue.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "data/sync/ServerLink.h"

using data::TextKey;

namespace utilsCloudState {

namespace {

constexpr TextKey role{"cloudDeviceRole", cloudDeviceRole_VOID};
constexpr TextKey state{"cloudDeviceState", cloudDeviceState_Disconnected};
constexpr TextKey username{"cloudUsername", ""};
constexpr Key<bool> returnsToAccount{"forceUserPull", false};  // stored under its first name
// The name by which the account knows this device; empty if it joined with an earlier version.
constexpr TextKey joinedAs{"cloudDeviceUUID", ""};

struct Secret {
    std::string get() const { return machine().secret(name).value_or(""); }
    void set(const std::string& value) const {
        if (value != get()) machine().keepSecret(name, value.empty() ? std::nullopt : std::optional(value));
    }
    const char* name;
};
constexpr Secret password{passwordName}, accessKey{accessKeyName}, accessSecret{accessSecretName};
constexpr Secret loggedIn{"cloudAccessUser"};  // the access key and its user; none by an earlier version

std::string loginOf(const std::string& key) {
    return key + ' ' + std::string(db().currentUserUUID.text());
}

std::string nameOf(const std::string& deviceId) {
    return deviceId + (edition() == Edition::Coach ? "-VRT" : "-QEL");
}

// A device that joined its account with an earlier version keeps that identifier until it leaves.
const std::string& ownId() {
    const DeviceFacts& device = machine().device();
    if (device.earlierId.empty() || standing() == Standing::None) return device.id;
    const std::string joined = joinedAs.get();
    return joined.empty() || joined == nameOf(device.earlierId) ? device.earlierId : device.id;
}

// In debug runs the identifier in the settings comes first, so that a developer can pretend to use another
// device.
std::string deviceId() {
    const std::string& own = ownId();
    if (!own.empty() && !debugEnabled()) return own;
    const std::string kept = sharedSettings::deviceUUID.get().value_or("");
    if (!kept.empty()) return kept;
    if (!own.empty()) return own;

    const std::string made(utilsUUID::getUUID().text());
    sharedSettings::deviceUUID.set(made);
    return made;
}

// Whether the keys here are those of another login, perhaps somebody else's. This folder was copied from
// another computer then, or put back after others had used this one, or the system was installed anew.
bool areKeysOfOtherLogin() {
    if (!db().isOpen()) return false;
    const std::string joined = joinedAs.get(), key = accessKey.get(), login = loggedIn.get();
    const bool areOfOtherDevice = !joined.empty() && joined != nameOf(deviceId()),
               areOfOtherUser = login.starts_with(key + ' ') && login != loginOf(key);
    return (areOfOtherDevice || areOfOtherUser) && standing() != Standing::None;  // last: each request asks
}

}  // namespace

bool hasService() {
    return gCloudEnabled && !buildSettings().cloudURL.empty();
}

std::string getCloudDeviceRole() {
    return role.get();
}
void setCloudDeviceRole(const std::string& value) {
    role.set(value);
}

std::string getCloudDeviceState() {
    return state.get();
}
void setCloudDeviceState(const std::string& value) {
    state.set(value);
    deviceStateSet(value);
}

Standing standing() {
    if (!gCloudEnabled || !db().isOpen()) return Standing::None;
    const std::string now = state.get();
    if (now == cloudDeviceState_Disconnected) return Standing::None;
    if (now == cloudDeviceState_Disconnecting) return Standing::Leaving;
    const std::string part = role.get();
    if (part == cloudDeviceRole_VOID) return Standing::AwaitingCode;
    return part == cloudDeviceRole_Master && now == cloudDeviceState_Authoring ? Standing::InStep
                                                                               : Standing::Joining;
}

bool hasBelongedToAccount() {
    return data::keyText(state.name).has_value();  // it was never set without an account
}
bool hasLeftAccount() {
    return hasBelongedToAccount() && (isDeviceDisconnected() || isDeviceDisconnecting());
}
bool isDeviceDisconnected() {
    return standing() == Standing::None;
}
bool isDeviceDisconnecting() {
    return standing() == Standing::Leaving;
}
// A device that is leaving counts as connected until its role is reset.
bool fetchIsDeviceConnected() {
    return standing() != Standing::None && role.get() != cloudDeviceRole_VOID;
}
bool fetchIsDeviceConnectedAndAvailable() {
    return fetchIsDeviceConnected() && server().isAvailable();
}
bool fetchIsDeviceSynchronizing() {
    return standing() == Standing::Joining && role.get() == cloudDeviceRole_TBD;
}
bool fetchNeedsActivation() {
    return standing() == Standing::AwaitingCode;
}
bool isActiveMaster() {
    return standing() != Standing::None && role.get() == cloudDeviceRole_Master;
}

bool gIsCloudEnabledAccount() {
    return standing() != Standing::None;
}
bool gAllowFriendConnections() {
    return gIsCloudEnabledAccount();
}
bool gAllowCoachConnections() {
    return gIsCloudEnabledAccount();
}
bool gAllowMetrics() {
    return debugEnabled() && edition() == Edition::Archer && gIsCloudEnabledAccount();
}

bool isReturningToAccount() {
    return returnsToAccount.get();
}
void setReturningToAccount(bool value) {
    returnsToAccount.set(value);
}

std::string getCloudUsername() {
    return username.get();
}
void setCloudUsername(const std::string& value) {
    username.set(value);
}

std::string getCloudPassword() {
    return password.get();
}
void setCloudPassword(const std::string& value) {
    password.set(value);
}

std::string getCloudAccessKey() {
    return areKeysOfOtherLogin() ? "" : accessKey.get();
}
void setCloudAccessKey(const std::string& value) {
    accessKey.set(value);
    loggedIn.set(value.empty() ? "" : loginOf(value));
}

std::string getCloudAccessSecret() {
    return areKeysOfOtherLogin() ? "" : accessSecret.get();
}
void setCloudAccessSecret(const std::string& value) {
    accessSecret.set(value);
}

void moveCloudCredentialsToStore() {
    bool isFound = false;
    for (const Secret& secret : {password, accessKey, accessSecret}) {
        const auto row = XLogicKeyValue::fetchKeyValue(secret.name);
        if (row->isNew()) continue;
        if (!machine().keepsSecrets()) return;  // they would be lost without a key service
        if (row->value && !row->value->empty()) secret.set(*row->value);
        row->erase();
        isFound = true;
    }
    if (!isFound) return;

    // Deleted values can still be read in the free pages of the file and in its journal.
    db().vacuumDatabase();
    db().run("PRAGMA wal_checkpoint(TRUNCATE)");
}

std::string getCloudDeviceUUID() {
    return nameOf(deviceId());
}
void keepCloudDeviceUUID() {
    joinedAs.set(getCloudDeviceUUID());
}
bool isThisDevice(const std::optional<std::string>& deviceUUID) {
    return deviceUUID == getCloudDeviceUUID() || deviceUUID == nameOf(machine().device().earlierId);
}

}  // namespace utilsCloudState

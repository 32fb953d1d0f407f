#pragma once

#include <optional>
#include <string>

// Whether this device belongs to an account of the cloud service, and how far it is with that.
namespace utilsCloudState {

// Whether this build has the address of a cloud service. Screens hide what needs it if not.
bool hasService();

enum class Standing {
    None,          // no account
    AwaitingCode,  // a new account, which cannot be used before the mailed code is entered
    Joining,       // until the first synchronisation is complete
    InStep,
    Leaving,  // until this device has computed its own reports, also after a restart
};
Standing standing();  // None also while the database is closed

// Roles and states are texts: the service may send others than these.
inline constexpr char cloudDeviceRole_VOID[] = "VOID";  // no activated account
inline constexpr char cloudDeviceRole_TBD[] = "TBD";    // the first full synchronisation is not complete
inline constexpr char cloudDeviceRole_Master[] = "MASTER";
std::string getCloudDeviceRole();
void setCloudDeviceRole(const std::string&);

inline constexpr char cloudDeviceState_Disconnected[] = "DISCONNECTED";
inline constexpr char cloudDeviceState_Disconnecting[] = "DISCONNECTING";
inline constexpr char cloudDeviceState_Authoring[] = "AUTHORING";
inline constexpr char cloudDeviceState_Synchronizing[] = "SYNCHRONIZING";
std::string getCloudDeviceState();
void setCloudDeviceState(const std::string&);  // raises `deviceStateSet`

// What the service replies about an account's credentials.
inline constexpr char cloudStatePending[] = "PENDING";
inline constexpr char cloudStateActivated[] = "ACTIVATED";
inline constexpr char cloudStateSynchronizing[] = "SYNCHRONIZING";

bool hasBelongedToAccount();  // at some time
bool hasLeftAccount();        // and belongs to none now, or is about to leave it
bool isDeviceDisconnected();
bool isDeviceDisconnecting();
bool fetchIsDeviceConnected();  // to an activated account
bool fetchIsDeviceConnectedAndAvailable();
bool fetchIsDeviceSynchronizing();  // the first synchronisation is running
bool fetchNeedsActivation();
// Whether the service computes the reports. Screens do not ask this, but the `ReportManager` that it selects.
bool isActiveMaster();

bool gIsCloudEnabledAccount();  // also while the account awaits its code
bool gAllowFriendConnections();
bool gAllowCoachConnections();
bool gAllowMetrics();

// Until the first synchronisation after a log-in is complete. The account may have gone on meanwhile.
bool isReturningToAccount();
void setReturningToAccount(bool);
std::string getCloudUsername();
void setCloudUsername(const std::string&);

// Kept in the system's key service; earlier versions had them in the database under the same names.
inline constexpr const char *passwordName = "cloudPassword", *accessKeyName = "cloudAccessKey",
                            *accessSecretName = "cloudAccessSecret";
// These return "" if there is none. The key and the secret are those by which the account knows this device,
// so a folder that was copied from another computer has none.
std::string getCloudPassword();
void setCloudPassword(const std::string&);
std::string getCloudAccessKey();
void setCloudAccessKey(const std::string&);
std::string getCloudAccessSecret();
void setCloudAccessSecret(const std::string&);
void moveCloudCredentialsToStore();  // from the database of an earlier version; not within a transaction

std::string getCloudDeviceUUID();  // different for the two editions on one device
void keepCloudDeviceUUID();        // the account knows this device by it
// Whether an event is locked to this device, perhaps under the name that it had in earlier versions.
bool isThisDevice(const std::optional<std::string>& deviceUUID);

}  // namespace utilsCloudState

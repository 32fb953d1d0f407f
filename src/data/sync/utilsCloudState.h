#pragma once

#include <string>

// How this device stands with the cloud account.
namespace utilsCloudState {

// Whether the app knows the address of one. Else nothing shows that would need it.
bool hasService();

enum class Standing {
    None,          // it belongs to no account
    AwaitingCode,  // its account is new, and opens nothing before the mailed code is entered
    Joining,       // until the first synchronisation is through
    InStep,
    Leaving,  // until what the service has computed is built anew here, also after a restart
};
Standing standing();  // None also while the database is closed

// Roles and states are texts: the service may send others than these.
inline constexpr char cloudDeviceRole_VOID[] = "VOID";  // of no activated account
inline constexpr char cloudDeviceRole_TBD[] = "TBD";    // its first full synchronisation is not through
inline constexpr char cloudDeviceRole_Master[] = "MASTER";
std::string getCloudDeviceRole();
void setCloudDeviceRole(const std::string&);

inline constexpr char cloudDeviceState_Disconnected[] = "DISCONNECTED";
inline constexpr char cloudDeviceState_Disconnecting[] = "DISCONNECTING";
inline constexpr char cloudDeviceState_Authoring[] = "AUTHORING";
inline constexpr char cloudDeviceState_Synchronizing[] = "SYNCHRONIZING";
std::string getCloudDeviceState();
void setCloudDeviceState(const std::string&);  // raises `deviceStateSet`

// What the service says of an account's credentials.
inline constexpr char cloudStatePending[] = "PENDING";
inline constexpr char cloudStateActivated[] = "ACTIVATED";
inline constexpr char cloudStateSynchronizing[] = "SYNCHRONIZING";

bool hasBelongedToAccount();  // at any time
bool isDeviceDisconnected();
bool isDeviceDisconnecting();
bool fetchIsDeviceConnected();  // to an account that is open to it
bool fetchIsDeviceConnectedAndAvailable();
bool fetchIsDeviceSynchronizing();  // for the first time
bool fetchNeedsActivation();
// Then the service computes the reports. Screens ask their `ReportManager`, which was chosen by this.
bool isActiveMaster();

bool gIsCloudEnabledAccount();  // also to one that awaits its code
bool gAllowFriendConnections();
bool gAllowCoachConnections();
bool gAllowMetrics();

bool getForceUserPull();
void setForceUserPull(bool);
std::string getCloudUsername();
void setCloudUsername(const std::string&);

// In the machine's store for secrets. Earlier versions kept them in the database under these names.
inline constexpr const char *passwordName = "cloudPassword", *accessKeyName = "cloudAccessKey",
                            *accessSecretName = "cloudAccessSecret";
// Empty: there is none.
std::string getCloudPassword();
void setCloudPassword(const std::string&);
std::string getCloudAccessKey();
void setCloudAccessKey(const std::string&);
std::string getCloudAccessSecret();
void setCloudAccessSecret(const std::string&);
void moveCloudCredentialsToStore();  // those that an earlier version left in the file; outside a transaction

std::string getCloudDeviceUUID();  // of this edition on this device

}  // namespace utilsCloudState

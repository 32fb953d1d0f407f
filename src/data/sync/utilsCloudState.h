#pragma once

#include <string>

// Where this device stands toward the cloud account.
namespace utilsCloudState {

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

// What the service says of an account whose activation code was right.
inline constexpr char cloudStateActivated[] = "ACTIVATED";

bool isDeviceDisconnected();
bool isDeviceDisconnecting();
bool fetchIsDeviceConnected();
bool fetchIsDeviceConnectedAndAvailable();
bool isActiveMaster();  // then the service computes the reports

// What an account opens. While the database is closed, nothing.
bool gIsCloudEnabledAccount();
bool gAllowFriendConnections();
bool gAllowMetrics();

bool getForceUserPull();
void setForceUserPull(bool);
std::string getCloudUsername();
void setCloudUsername(const std::string&);

// In the machine's store for secrets, never in the database. Empty: there is none.
std::string getCloudPassword();
void setCloudPassword(const std::string&);
std::string getCloudAccessKey();
void setCloudAccessKey(const std::string&);
std::string getCloudAccessSecret();
void setCloudAccessSecret(const std::string&);
void moveCloudCredentialsToStore();  // those that an earlier version left in the file; outside a transaction

std::string getCloudDeviceUUID();  // of this edition on this device

}  // namespace utilsCloudState

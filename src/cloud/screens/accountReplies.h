#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/json.h"

// Reads what the service grants to this device, and stores it.
namespace cloud {

struct DeviceStatus {  // what this device is in its account
    std::string role, state;
    void store() const;
};
std::optional<DeviceStatus> deviceStatusIn(const Json& reply);  // empty: the reply is not usable

struct Credentials {
    std::string accessKey, secret;
    DeviceStatus device;
    void store() const;
};
std::optional<Credentials> credentialsIn(const Json& reply);

// Tells the archer that something went wrong, and logs the reason.
void refuseReply(const std::string& reason);

// Deletes the archer's records behind the splash screen, and runs `then` in the same transaction. If `then`
// returns false, nothing has changed.
void replaceLocalData(std::function<bool()> then, std::function<void(bool isReplaced)> done);

}  // namespace cloud

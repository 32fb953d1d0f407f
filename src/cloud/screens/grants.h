#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/json.h"

// What the service grants to this device in its answers.
namespace cloud {

struct Place {  // in the account
    std::string role, state;
    void store() const;
};
std::optional<Place> placeIn(const Json& reply);  // none: it makes no sense

struct Grant {
    std::string accessKey, secret;
    Place place;
    void store() const;
};
std::optional<Grant> grantIn(const Json& reply);

void refuseReply(const std::string& reason);  // the archer hears that it went wrong, the makers why

// Removes the archer's records behind the splash screen, and does `then` in the same transaction; it may
// still say no. Then all is as before.
void replaceLocalData(std::function<bool()> then, std::function<void(bool isReplaced)> done);

}  // namespace cloud

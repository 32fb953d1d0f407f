#pragma once

#include <functional>
#include <optional>

#include "base/Scope.h"

// Asks every few seconds whether the cloud service is available.
class UtilsCloudAvailability {
public:
    // `changed` also runs for the first answer.
    void startAvailabilityListener(std::function<void(bool isAvailable)> changed);
    void stopAvailabilityListener();

    bool isCloudAvailable() const { return isAvailable_ == true; }

private:
    void ping();

    std::optional<bool> isAvailable_;  // none: not known yet
    std::function<void(bool)> changed_;
    Scope scope_;
};

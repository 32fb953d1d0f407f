#pragma once

#include <functional>
#include <optional>

#include "base/Scope.h"

// Asks again and again whether the service answers.
class UtilsCloudAvailability {
public:
    // The first answer is a change, too.
    void startAvailabilityListener(std::function<void(bool isAvailable)> changed);
    void stopAvailabilityListener();

    bool isCloudAvailable() const { return isAvailable_ == true; }

private:
    void ping();

    std::optional<bool> isAvailable_;  // none: not known yet
    std::function<void(bool)> changed_;
    Scope scope_;
};

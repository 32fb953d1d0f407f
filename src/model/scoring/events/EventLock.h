#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"

// May this archer, on this device, change an event? Its owner may, and of the owner's devices in an account
// the one that holds it.
enum class EventLock { Open, OtherArcher, OtherDevice, NoDevice };

EventLock lockOfEvent(const Uuid& owner, const std::optional<std::string>& holdingDevice);
std::optional<std::string> reasonOf(EventLock);  // a sentence for the archer; none: it is open

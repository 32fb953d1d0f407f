#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"

// Decides whether the archer can change an event on this device. Only its owner can, and if the owner has an
// account, only on the device to which the event is locked. What a coach has scored stays as it is once the
// archer who shot it is no longer connected with the coach.
enum class EventLock { Open, OtherArcher, ArcherHasLeft, OtherDevice, NoDevice };

EventLock lockOfEvent(const Uuid& owner, const std::optional<Uuid>& archer,
                      const std::optional<std::string>& holdingDevice);
std::optional<std::string> reasonOf(EventLock);  // a sentence for the archer; none for `Open`

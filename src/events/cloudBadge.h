#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "display/cards/CardContent.h"
#include "model/scoring/events/EventCardData.h"

namespace events {

// Shows whether this device may change the event. A tap explains it, and a double tap asks to take, free or
// break the lock.
CardContent::Part cloudBadge(const EventCardData&, std::function<void()> lockChanged);

// The badge of the first of these events that this device has to take over before it can change it; none:
// there is no such event.
std::optional<CardContent::Part> badgeToTakeOver(const std::vector<Uuid>& events,
                                                 std::function<void()> lockChanged);

}  // namespace events

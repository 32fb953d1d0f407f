#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "display/cards/CardContent.h"
#include "model/scoring/events/EventCardData.h"

namespace events {

// May this device change the event? A tap tells it in words, and a second one asks to take, free or break its
// lock.
CardContent::Part cloudBadge(const EventCardData&, std::function<void()> lockChanged);

}  // namespace events

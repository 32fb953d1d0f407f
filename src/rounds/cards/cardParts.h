#pragma once

#include "base/basics.h"
#include "display/cards/CardContent.h"
#include "model/scoring/Totals.h"

class XLogicEvent;

// What the cards of events, rounds, end-sets and ends have in common.
namespace cardParts {

CardContent::Line title(const std::string&, double fontSize);
CardContent::Line score(const Totals&, double fontSize);  // with hits, if they are shown

CardContent::Icon picture();
CardContent::Icon completion(bool isComplete, const std::string& help);
CardContent::Icon chat(int unreadCount);
CardContent::Icon lock(const std::string& reason);
void addLock(CardContent&, const Ptr<XLogicEvent>&);  // if there is an event, and it is locked

CardContent::Part wideWatermark(const std::string& image);  // of a match or a tournament

}  // namespace cardParts

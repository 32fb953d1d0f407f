#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

class XLogicSet;

// The parts that show an end-set, on its own card or on that of a round with only one.
namespace endSetParts {

CardContent::Part facePicture(const XLogicSet&, double edge, double alpha = 1);
CardContent::Part scoreButton(const XLogicSet&, ReleaseAction);

std::string arrowsText(const XLogicSet&, const Uuid& archer);
std::string faceText(const XLogicSet&);
CardContent::Icon entryIcon(const XLogicSet&);

XDPickerItem::List endCards(const XLogicSet&, double width, const RoundCardHost&);

}  // namespace endSetParts

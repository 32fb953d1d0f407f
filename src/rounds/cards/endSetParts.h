#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

class XLogicSet;

// What shows an end-set: on its own card, and on the card of a round that has no other.
namespace endSetParts {

void addFacePicture(XD& content, const XLogicSet&, ui::Size card);
void addScoreButton(XD& content, const XLogicSet&, ReleaseAction);  // under the title, if it `canBeScored`
double insetBesideButton(const XLogicSet&);

std::string arrowsText(const XLogicSet&, const Uuid& archer);
std::string faceText(const XLogicSet&);
CardContent::Icon entryIcon(const XLogicSet&);

XDPickerItem::List endCards(const XLogicSet&, double width, const RoundCardHost&);

}  // namespace endSetParts

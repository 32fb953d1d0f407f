#pragma once

#include "base/basics.h"
#include "display/cards/CardContent.h"

class XLogicAnimal;

// The icon of a station's animal on a black tile, from the origin on. A press on it is its own, and shows the
// animal in full; nullptr: the animal is not chosen yet.
Ptr<ui::Group> animalTile(Scope& owner, const Ptr<XLogicAnimal>&, double edge);
CardContent::Part animalPart(Scope& card, const Ptr<XLogicAnimal>&, double edge);

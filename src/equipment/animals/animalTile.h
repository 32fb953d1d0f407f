#pragma once

#include "base/basics.h"
#include "display/cards/CardContent.h"

class XLogicAnimal;

// The icon of an animal on a black tile; its origin is the top-left corner. A press on it shows the animal in
// full. nullptr: no animal is chosen yet.
Ptr<ui::Group> animalTile(Scope& owner, const Ptr<XLogicAnimal>&, double edge);
CardContent::Part animalPart(Scope& card, const Ptr<XLogicAnimal>&, double edge);

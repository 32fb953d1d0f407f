#pragma once

#include "model/grids/Grid.h"

class XLogicSet;

// Five ends of three arrows and the shoot-off, with the set points of both sides.
Grid eliminationSetToScoreCard(XLogicSet&, double screenWidth);

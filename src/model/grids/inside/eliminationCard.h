#pragma once

#include "model/grids/Grid.h"

class XLogicSet;

// Five ends of three arrows and the shoot-off, with the set points or totals of both archers.
Grid eliminationSetToScoreCard(XLogicSet&, double screenWidth);

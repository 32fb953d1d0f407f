#pragma once

#include "model/grids/Grid.h"

class XLogicSet;

// Five ends of three arrows and the shoot-off, with what both sides have: set points, or totals.
Grid eliminationSetToScoreCard(XLogicSet&, double screenWidth);

#pragma once

#include "base/basics.h"
#include "model/grids/Grid.h"

class XLogicRound;
class XLogicSet;
struct Totals;

// The tables of a summary, for a screen of the given width.
namespace utilsScoreCard {

std::string outOf(const Totals&);  // "281/300"

// Every arrow, with sums, running totals and the average of each column. For a match of two archers there are
// columns for the opponent instead; with set points the table is up to 29 units wider than the screen.
Grid setToScoreCard(XLogicSet&, std::optional<int> quiverMax, double screenWidth);

// How many arrows of each end scored the two highest values or an X.
Grid setToPerformanceTable(XLogicSet&, double screenWidth);

// The scores of the end-sets, with running totals.
Grid roundToSetTable(const XLogicRound&, double width);

// The same for end-sets of several rounds, beneath the names of the rounds.
Grid endSetsToTable(const std::vector<Ptr<XLogicSet>>&, double width);

}  // namespace utilsScoreCard

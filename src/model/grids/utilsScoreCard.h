#pragma once

#include "base/basics.h"
#include "model/grids/Grid.h"

class XLogicRound;
class XLogicSet;
struct Totals;

// The tables of a summary, for a screen of that width. Ends stand in increasing order.
namespace utilsScoreCard {

std::string outOf(const Totals&);  // "281/300"

// Every arrow, with sums, running totals and the average of each column. The match of two archers has the
// opponent's columns instead; with those of set points it is up to 29 units wider than the screen.
Grid setToScoreCard(XLogicSet&, std::optional<int> quiverMax, double screenWidth);

// How many arrows of each end have the two highest values, or are an X.
Grid setToPerformanceTable(XLogicSet&, double screenWidth);

// The scores of its end-sets, with running totals; exactly that wide.
Grid roundToSetTable(const XLogicRound&, double width);

// The same for end-sets of several rounds, each beneath the name of its own.
Grid endSetsToTable(const std::vector<Ptr<XLogicSet>>&, double width);

}  // namespace utilsScoreCard

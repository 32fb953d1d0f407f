#pragma once

#include "model/scoring/events/XLogicEvent.h"

// The table `analysis`, which the reports read: a row for each scored shot that counts, with all that is
// around it. The master device of a cloud account writes none, for the service computes its reports.
namespace analysisRows {

void updateAnalysisEntry(const XLogicShot&);
void erase(const XLogicShot&);
void writeAll(const XLogicEvent&);

// Each brings the rows of its record in line with what has changed there.
void takeNumberAndAspect(const XLogicEnd&);
void takeVerdict(const XLogicSet& match);
void takeLocationAndType(const XLogicEvent&);
void takeDate(const XLogicEvent&);

}  // namespace analysisRows

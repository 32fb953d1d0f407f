#pragma once

class XLogicEnd;
class XLogicEvent;
class XLogicSet;
class XLogicShot;

// Writes the table `analysis`, from which the reports are computed: a row for each scored shot that counts,
// with everything that a report needs. A device with an account writes none, since the service computes its
// reports.
namespace analysisRows {

void updateAnalysisEntry(const XLogicShot&);
void erase(const XLogicShot&);
void writeAll(const XLogicEvent&);

// These update the rows of a record after a change.
void updateNumberAndAspect(const XLogicEnd&);
void updateCounting(const XLogicSet& match);  // adds and deletes rows when other ends count
void updateLocationAndType(const XLogicEvent&);
void updateDate(const XLogicEvent&);

}  // namespace analysisRows

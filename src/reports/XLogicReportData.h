#pragma once

#include "reports/XLogicReport.h"

// A list of reports in the archer's order, which their `index` keeps: from 1, in steps of 1. Each that gets
// another place is saved. A move that cannot be made sounds like one.
class XLogicReportData {
public:
    using Reports = std::vector<Ptr<XLogicReport>>;

    const Reports& getReportItems() const { return reports_; }
    void updateReportList(const Reports&);
    void assertReport(const Ptr<XLogicReport>&);  // as the last
    void deleteReport(const XLogicReport&);       // takes it out; its record stays
    void moveUp(const XLogicReport& report) { move(report, -1); }
    void moveDown(const XLogicReport& report) { move(report, 1); }

private:
    bool isInPlace(int index, const XLogicReport&) const;  // from 0
    void move(const XLogicReport&, int step);
    void reindexReports();

    Reports reports_;
};

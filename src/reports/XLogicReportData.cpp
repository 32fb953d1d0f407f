/*
 * Keeps a list of reports in order and writes each place back into the report's `index`. Deleting
 * and moving look a report up through that index and accept it only if the same object stands
 * there, so they end by renumbering, while appending numbers just the new report.
 */
#include "reports/XLogicReportData.h"

#include "base/Notices.h"

void XLogicReportData::updateReportList(const Reports& reports) {
    reports_ = reports;
    reindexReports();
}

void XLogicReportData::assertReport(const Ptr<XLogicReport>& report) {
    reports_.push_back(report);
    report->setIndex(int(reports_.size()));
}

void XLogicReportData::deleteReport(const XLogicReport& report) {
    const int place = report.index - 1;
    if (isInPlace(place, report))
        reports_.erase(reports_.begin() + place);
    else
        notices().playSound("badMove");
    reindexReports();
}

bool XLogicReportData::isInPlace(int index, const XLogicReport& report) const {
    return index >= 0 && index < int(reports_.size()) && reports_[index].get() == &report;
}

void XLogicReportData::move(const XLogicReport& report, int step) {
    const int from = report.index - 1, to = from + step;
    const bool isKnown = isInPlace(from, report), hasPlace = to >= 0 && to < int(reports_.size());
    // `hasPlace` is tested before `reports_[to]` is read, since `to` can be -1 or the list's size.
    if (isKnown && hasPlace && isInPlace(reports_[to]->index - 1, *reports_[to]))
        std::swap(reports_[from], reports_[to]);
    else
        notices().playSound("badMove");
    reindexReports();
}

void XLogicReportData::reindexReports() {
    Transaction transaction;
    for (std::size_t i = 0; i < reports_.size(); ++i) reports_[i]->setIndex(int(i) + 1);
    transaction.commit();
}

/*
 * Opens the options dialog of a report and lets it count shots on this device. newReport saves a
 * report of the current user, and open shows the dialog for it above the current screen. When the
 * dialog wants new counts it calls back into count, which writes them to that same report, as all
 * of them share one pointer.
 */
#pragma once

#include "analysis/options/XDisplayBlockingDialogAnalysisReportOptions.h"
#include "app/Navigation.h"
#include "data/constants/databaseConstants.h"
#include "data/queries.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"

// A report with its options dialog, as the list of reports opens it.
namespace options {

inline Ptr<XLogicReport> newReport() {
    const auto report =
        XLogicReport::about(*XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID),
                            db().currentUserUUID, "Indoors");
    report->save();
    return report;
}

inline void count(const Ptr<XLogicReport>& report) {
    // Holds the report by a pointer of its own, so the report is still there whenever the manager
    // answers.
    const auto take = [report](const reports::ReportCounts& counts,
                               const std::optional<reports::ConstraintSpace>& space) {
        report->setCounts(counts, 1);
        // An answer without a space leaves the one that the report already has.
        if (space) report->setConstraintSpace(space);
        // Comes last, so that the counts and the space are both set when the results are saved.
        report->saveResults();
    };
    XLogicReportMgrLocal().updateReportCounts(db().currentUserUUID, *report, {nav().showing(), {take}});
}

inline void open(const Ptr<XLogicReport>& report) {
    nav().popup<XDisplayBlockingDialogAnalysisReportOptions>(nav().showing(),
                                                             {.archer = db().currentUserUUID,
                                                              .report = report,
                                                              .doesSupportSampleData = hasSampleData(),
                                                              .fetchNewCounts = [report](auto done, auto) {
                                                                  // The dialog is told after count has returned; the
                                                                  // other way round it could read the old counts.
                                                                  count(report);
                                                                  done();
                                                              }});
}

}  // namespace options

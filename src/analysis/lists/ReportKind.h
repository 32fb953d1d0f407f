#pragma once

#include "data/settings/Setting.h"
#include "display/cards/CardContent.h"
#include "reports/ReportManager.h"
#include "reports/XLogicReport.h"

namespace analysis {

// How reports about a face group differ from those about a round type.
struct ReportKind {
    using LatestChanges = reports::LatestChanges;
    using Reports = std::vector<Ptr<XLogicReport>>;
    using Done = std::function<void()>;
    struct Question {
        reports::ReportManager& manager;
        Scope& owner;  // gets no answer after its deletion
        Uuid archer;
        Done failed{};
        bool isAwaited = false;  // the archer waits for it
    };

    const char *tab, *tabKey, *tray;
    Setting<std::optional<Uuid>> lastSelected;
    int firstRetryMs, retriesGrowByMs;
    Reports (*fetchAll)(const Uuid& archer);

    void (*fetchChanges)(Question, std::function<void(const LatestChanges&)>);
    Reports (*initialReports)(const Uuid& archer, const LatestChanges&);
    // Asks the archer what the new report is about. It is not saved yet, and neither are the initial reports.
    void (*chooseNew)(Question, std::function<void(const Ptr<XLogicReport>&)>);
    void (*count)(Question, const Ptr<XLogicReport>&, std::optional<std::int64_t> latestChange, Done);

    bool (*hasNothing)(const XLogicReport&);      // it has been counted, and nothing was found
    CardContent (*content)(const XLogicReport&);  // what the card shows below the name
};

extern const ReportKind faceGroupReports, roundTypeReports;

}  // namespace analysis

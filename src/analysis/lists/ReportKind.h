#pragma once

#include "data/settings/Setting.h"
#include "display/cards/CardContent.h"
#include "reports/ReportManager.h"
#include "reports/XLogicReport.h"

namespace analysis {

// What the reports about a face group and those about a round type do not have in common.
struct ReportKind {
    using LatestChanges = reports::LatestChanges;
    using Reports = std::vector<Ptr<XLogicReport>>;
    using Done = std::function<void()>;
    struct Question {
        reports::ReportManager& manager;
        Scope& owner;  // hears no answer once it has ended
        Uuid archer;
        Done failed{};
        bool isAwaited = false;  // by the archer
    };

    const char *tab, *tabKey, *tray;
    Setting<std::optional<Uuid>> lastSelected;
    int firstRetryMs, retriesGrowByMs;
    Reports (*fetchAll)(const Uuid& archer);

    void (*fetchChanges)(Question, std::function<void(const LatestChanges&)>);
    Reports (*initialReports)(const Uuid& archer, const LatestChanges&);
    // Asks what it is to be about. Neither these reports nor the initial ones are saved yet.
    void (*chooseNew)(Question, std::function<void(const Ptr<XLogicReport>&)>);
    void (*count)(Question, const Ptr<XLogicReport>&, std::optional<std::int64_t> latestChange, Done);

    bool (*hasNothing)(const XLogicReport&);      // to show: it has been counted, and found to be empty
    CardContent (*content)(const XLogicReport&);  // beneath the name
};

extern const ReportKind faceGroupReports, roundTypeReports;

}  // namespace analysis

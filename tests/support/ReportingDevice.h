#pragma once

#include "base/time/Clock.h"
#include "data/purges.h"
#include "data/sync/serverRecords.h"
#include "model/scoring/events/XLogicEvent.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "standIn/Service.h"
#include "support/DatabaseRun.h"
#include "support/serviceDigest.h"

// Computes the reports of the stand-in: a device that takes an archer's rows from it, and answers as any
// device does by itself. There can be no other run of the app in the same program.
class ReportingDevice {
public:
    // `path` names the archer, and what the report is about.
    Json answer(const standIn::Service& service, const std::string& request,
                const std::vector<std::string>& path, const Json& options, std::int64_t nowMs) {
        using namespace reports;
        // at() throws on an empty path, so the plain path[0] below is reached just when there is
        // an element.
        take(service, path.at(0), nowMs);
        const Uuid archer = *Uuid::parse(path[0]);
        XLogicReportMgrLocal manager;
        if (request == "fetchFaceGroupCounts") {
            const auto [groups] =
                ask<FaceGroupCounts>([&](auto to) { manager.fetchFaceGroupCounts(archer, to); });
            return {{"countMap", toJson(groups)}};
        }
        if (request == "fetchRoundTypeCounts") {
            const auto [types] =
                ask<RoundTypeCounts>([&](auto to) { manager.fetchRoundTypeCounts(archer, to); });
            return {{"countMap", toJson(types)}};
        }

        // One request is about rounds whatever its path; the others need "ROUNDTYPE" as third
        // part. So {archer, id, "ROUNDTYPE"} puts the id under roundTypeUUID, and {archer, id}
        // puts it under faceGroupUUID.
        const bool isAboutRounds =
            request == "fetchReportRoundTypeCounts" || (path.size() > 2 && path[2] == "ROUNDTYPE");
        const auto report = store(path, isAboutRounds ? "roundTypeUUID" : "faceGroupUUID", options);
        // Has to stand before the general digest below, which would catch the same request. For a
        // cloud-only analysis the manager is asked for the shots alone, and serviceDigest makes
        // the digest from them.
        if (request == "fetchReportDigest" && report->getAnalysisType().needs.isCloudOnly) {
            const auto [shots] =
                ask<Ptr<const ReportShots>>([&](auto to) { manager.fetchShotData(archer, *report, to); });
            return toJson(serviceDigest::of(report->getAnalysisType(), *shots));
        }
        if (request == "fetchReportDigest") {
            const auto [digest] = ask<Ptr<const ReportDigest>>(
                [&](auto to) { manager.fetchReportDigest(archer, *report, to); });
            return toJson(*digest);
        }
        if (request == "fetchShotData") {
            const auto [shots] =
                ask<Ptr<const ReportShots>>([&](auto to) { manager.fetchShotData(archer, *report, to); });
            return toJson(*shots);
        }
        // Each request name that was not matched above ends here, as a question for counts. The
        // reply has a constraint space just if the manager gave one.
        const auto [counts, space] = ask<ReportCounts, std::optional<ConstraintSpace>>(
            [&](auto to) { manager.updateReportCounts(archer, *report, to); });
        Json reply{{"counts", toJson(counts)}};
        if (space) reply["constraintSpace"] = toJson(*space);
        if (isAboutRounds) {
            const auto [rounds] = ask<RoundTypeStatistics>(
                [&](auto to) { manager.fetchReportRoundTypeCounts(archer, *report, to); });
            reply["countMap"] = toJson(rounds);
        }
        return reply;
    }

private:
    // The tables that reports read, each after those that its rows belong to.
    static constexpr const char* tables[] = {"user",       "bow",       "quiver",   "arrow",    "equipConfig",
                                             "location",   "roundType", "roundSet", "roundEnd", "roundArrow",
                                             "event",      "round",     "endSet",   "end",      "shot",
                                             "shotMetric", "logEntry"};

    // Begins anew after each change, which gives a record a later time.
    void take(const standIn::Service& service, const std::string& archer, std::int64_t nowMs) {
        std::vector<std::pair<const char*, const standIn::Record*>> rows;
        std::int64_t version = 0;
        for (const char* table : tables) {
            const auto known = service.tables.find(table);
            if (known == service.tables.end()) continue;
            for (const auto& [uuid, record] : known->second) {
                if (!record.readers.contains(archer)) continue;
                // Deleted records count here although they are not copied: a deletion that gives
                // its record a later time thus changes the sum, and the next fill leaves the row
                // out.
                version += record.updatedAt;
                if (!record.isDeleted) rows.emplace_back(table, &record);
            }
        }
        // Times of 100 and 250 give version 350. If the second record is written again at 300, the
        // sum is 400 and all rows are copied into a new run. With the same archer and sum, the run
        // is kept. holds_ is set after fill(), so that it does not claim rows whose copying threw.
        if (const auto holds = std::pair(archer, version); holds_ != holds) {
            device_.reset();
            device_.emplace(RunOptions{.epoch = nowMs / 1000});
            fill(rows);
            holds_ = holds;
        }
        // The run starts at a whole second, and filling it may take time, so the clock is moved by
        // what is left to nowMs. Clock::epoch() counts seconds: at 1000, with nowMs at 1000250,
        // the step is 250.
        device_->advance(double(nowMs) - double(Clock::epoch()) * 1000);
    }

    // Rows arrive in the order of `tables`, so that a row finds those it belongs to. The events
    // noted during the inserts get their totals once, after the last row, when all their shots are
    // there.
    void fill(const std::vector<std::pair<const char*, const standIn::Record*>>& rows) {
        Transaction transaction;
        purgeSampleData();
        std::set<Uuid> events;
        const Hold noting = data::noteEvents(events);
        for (const auto& [table, record] : rows) insertOrUpdateRecord(table, serverRecord(*record));
        XLogicEvent::recomputeTotals(events);
        transaction.commit();
        // Restoring the analysis data ends in a callback, so the clock must run until it has come;
        // a report asked for earlier would meet unfinished data.
        Scope scope;
        bool isFilled = false;
        XLogicEvent::restoreAnalysisData(
            scope, [](int) {}, [&] { isFilled = true; });
        while (!isFilled) device_->advance(1);
    }

    // Writes the request as a report row under a new uuid and reads it back as the object that the
    // manager takes. `subject` is the column for path[1]. A path of fewer than two parts throws,
    // as does a row that cannot be inserted. The row stays until the run is replaced.
    static Ptr<XLogicReport> store(const std::vector<std::string>& path, const char* subject,
                                   const Json& options) {
        const Uuid uuid = utilsUUID::getUUID();
        const Json row{{"uuid", uuid.text()},
                       {"ownerUUID", path.at(0)},
                       {"archerUUID", path.at(0)},
                       {"name", "asked for"},
                       {"index", 0},
                       {subject, path.at(1)},
                       {"options", options.dump()}};
        if (!insertRecord("report", row)) throw Error("This is no report: " + row.dump());
        return fetch<XLogicReport>(uuid);
    }

    // Turns a callback into a return value: `ok` copies the results into `came`, and the clock
    // moves on by 1 until that has happened. They come as a tuple even if there is one, hence the
    // brackets around a single name at the calls.
    template <class... Results>
    std::tuple<Results...> ask(const auto& question) {
        Scope scope;
        std::optional<std::tuple<Results...>> came;
        question(reports::Answer<Results...>{
            scope, {.ok = [&](const Results&... results) { came.emplace(results...); }}});
        while (!came) device_->advance(1);
        return *came;
    }

    std::optional<DatabaseRun> device_;
    std::pair<std::string, std::int64_t> holds_;  // whose rows, and their version
};

#pragma once

#include <functional>
#include <vector>

#include "base/Scope.h"
#include "base/basics.h"
#include "reports/AnalysisType.h"
#include "reports/results.h"

class XLogicReport;
class XLogicRound;

namespace reports {

// One of them is called, at once or when a reply has come, unless their owner has ended by then.
template <class... Results>
struct Answer {
    struct Handlers {
        std::function<void(const Results&...)> ok;
        std::function<void()> failed{};
        bool isAwaited = false;  // by the archer, who sees meanwhile that the app is at it
    };
    Answer(Scope& owner, Handlers handlers)
        : owner(&owner),
          isAwaited(handlers.isAwaited),
          ok(owner.guard(std::move(handlers.ok))),
          failed(owner.guard(std::move(handlers.failed))) {}

    Scope* owner;  // for whoever answers later, to ask on its behalf
    bool isAwaited;
    std::function<void(const Results&...)> ok;
    std::function<void()> failed;
};

// Answers what the analysis screens ask about an archer's shots.
class ReportManager {
public:
    virtual bool isLocal() const = 0;  // this device computes the answers, and keeps no graph
    virtual const char* whyNot() const { return nullptr; }  // the key of the reason why it answers nothing
    bool computes(const AnalysisType& type) const { return !isLocal() || !type.needs.isCloudOnly; }

    virtual void fetchFaceGroupCounts(const Uuid& archer, Answer<FaceGroupCounts>) = 0;
    // Only which groups were shot on, and when anything has changed there: `FaceGroupCount::maxUpdate`.
    virtual void fetchFaceGroupChanges(const Uuid& archer, Answer<LatestChanges>);
    virtual void fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts>) = 0;
    virtual void fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport&,
                                            Answer<RoundTypeStatistics>) = 0;
    // The second: what the filters offer; none: as before.
    virtual void updateReportCounts(const Uuid& archer, const XLogicReport&,
                                    Answer<ReportCounts, std::optional<ConstraintSpace>>) = 0;
    virtual void fetchShotData(const Uuid& archer, const XLogicReport&, Answer<Ptr<const ReportShots>>) = 0;
    virtual void fetchReportDigest(const Uuid& archer, const XLogicReport&,
                                   Answer<Ptr<const ReportDigest>>) = 0;
    virtual void fetchRoundDetails(const Uuid& round, Answer<Ptr<XLogicRound>>) = 0;

    virtual ~ReportManager() = default;
};

}  // namespace reports

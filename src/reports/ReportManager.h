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

// Where the results of a question go. One of the handlers is called, at once or later, unless the owner has
// been deleted by then.
template <class... Results>
struct Answer {
    struct Handlers {
        std::function<void(const Results&...)> ok;
        std::function<void()> failed{};
        bool isAwaited = false;  // the archer waits, and sees an activity indicator
    };
    Answer(Scope& owner, Handlers handlers)
        : owner(&owner),
          isAwaited(handlers.isAwaited),
          ok(owner.guard(std::move(handlers.ok))),
          failed(owner.guard(std::move(handlers.failed))) {}

    Scope* owner;  // also owns further questions that lead to the answer
    bool isAwaited;
    std::function<void(const Results&...)> ok;
    std::function<void()> failed;
};

// Answers what the analysis screens ask about an archer's shots.
class ReportManager {
public:
    // true: this device computes the answers, and reports store no graphs.
    virtual bool isLocal() const = 0;
    // The key of a text that says why there are no answers.
    virtual const char* whyNot() const { return nullptr; }
    bool computes(const AnalysisType& type) const { return !isLocal() || !type.needs.isCloudOnly; }

    virtual void fetchFaceGroupCounts(const Uuid& archer, Answer<FaceGroupCounts>) = 0;
    // The face groups that were shot at, each with its `FaceGroupCount::maxUpdate`.
    virtual void fetchFaceGroupChanges(const Uuid& archer, Answer<LatestChanges>);
    virtual void fetchRoundTypeCounts(const Uuid& archer, Answer<RoundTypeCounts>) = 0;
    virtual void fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport&,
                                            Answer<RoundTypeStatistics>) = 0;
    // The second result is what the filters can offer; none: as before.
    virtual void updateReportCounts(const Uuid& archer, const XLogicReport&,
                                    Answer<ReportCounts, std::optional<ConstraintSpace>>) = 0;
    virtual void fetchShotData(const Uuid& archer, const XLogicReport&, Answer<Ptr<const ReportShots>>) = 0;
    virtual void fetchReportDigest(const Uuid& archer, const XLogicReport&,
                                   Answer<Ptr<const ReportDigest>>) = 0;
    virtual void fetchRoundDetails(const Uuid& round, Answer<Ptr<XLogicRound>>) = 0;

    virtual ~ReportManager() = default;
};

}  // namespace reports

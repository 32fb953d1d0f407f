#pragma once

#include <variant>

#include "FaceLogic/groups/shotGroups.h"
#include "model/scoring/events/XLogicEvent.h"

namespace rounds {

// What a summary tells of: an archer's event, round or end-set. Each answer is read afresh from this device;
// what came from the service, or has been deleted since, is told as it was given.
class SummarySubject {
public:
    using Record = std::variant<Ptr<XLogicEvent>, Ptr<XLogicRound>, Ptr<XLogicSet>>;
    SummarySubject(const Record&, const Uuid& archer);

    const Uuid& archer() const { return archer_; }
    Record afresh() const;

    bool isWholeRound() const { return round_ && !endSet_; }
    Ptr<XLogicRound> round() const;  // of an event: nullptr
    std::vector<Ptr<XLogicSet>> endSets() const;

    bool canPlot() const;
    std::vector<PlottedShot> shots() const { return record()->getShotArrows(); }
    bool showsGroups() const { return record()->isClusterAnalysisEnabled(); }
    void showGroups(bool isOn) const { record()->setClusterAnalysisEnabled(isOn); }

    // An opponent in a match need not be on this device, and a coach has no quiver.
    GroupThresholds thresholds() const;
    std::optional<int> quiverMax() const;

private:
    Ptr<XLogicEvent> event() const;
    Ptr<XLogicSet> endSet() const;
    Ptr<TotalledRecord> record() const;

    Ptr<XLogicEvent> event_;
    Ptr<XLogicRound> round_;
    Ptr<XLogicSet> endSet_;  // one of the round; nullptr: all of them
    Uuid archer_;
};

}  // namespace rounds

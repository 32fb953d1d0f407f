#pragma once

#include <variant>

#include "FaceLogic/groups/shotGroups.h"
#include "model/scoring/events/XLogicEvent.h"

namespace rounds {

// What a summary is about: an event, a round or an end-set. Each call reads the stored record, or uses the
// given one if none is stored here.
class SummarySubject {
public:
    using Record = std::variant<Ptr<XLogicEvent>, Ptr<XLogicRound>, Ptr<XLogicSet>>;
    // `archer`: who shot it, if it is of no event on this device.
    SummarySubject(const Record&, const Uuid& archer);

    const Uuid& archer() const { return archer_; }
    Record current() const;

    bool isWholeRound() const { return round_ && !endSet_; }
    Ptr<XLogicRound> round() const;  // of an event: nullptr
    std::vector<Ptr<XLogicSet>> endSets() const;

    bool canPlot() const;
    std::vector<PlottedShot> shots() const { return record()->getShotArrows(); }
    bool showsGroups() const { return record()->isClusterAnalysisEnabled(); }
    void showGroups(bool isOn) const { record()->setClusterAnalysisEnabled(isOn); }

    // An opponent may be unknown to this device, and a coach has no quiver.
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

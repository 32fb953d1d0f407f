#pragma once

#include <functional>

#include "data/constants/databaseConstants.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShotMetric.h"

class XLogicArrow;
class XLogicDistance;
class XLogicEnd;
class XLogicShaft;
class XLogicUser;

// One arrow of an end, which creates it before it is shot.
class XLogicShot final : public ScoredRecord, public Hit {
public:
    const char* table() const override { return "shot"; }
    static int countShotsWithScore();  // of all archers

    // Each is one transaction, with the totals above it and its analysis row. When that fails or is refused,
    // the shot has its former value again. While the database is closed, nothing is stored.
    void place(const Hit&, std::optional<Aspect> shown = {});  // on a face
    void enter(std::string_view label);                        // on the score card: "X", "9", "M"; "-" clears
    void measure(double seconds, int stars);                   // before its place is known
    void recallShot();                                         // as if never shot, nor measured
    void save() override;

    // As it is shown: "X", "9", or "M" however a miss was entered. Empty: not shot yet.
    std::string fetchScoreString() const { return score == 0 ? "M" : scoreString.value_or(""); }
    bool canShowFace() const { return angle.has_value(); }
    std::optional<PlottedShot> plotted() const;  // none: its face is not known

    Ptr<XLogicEnd> setEnd() const;
    Ptr<XLogicShaft> shaft() const;

    // nullptr: not known, or not on this device.
    Ptr<XLogicUser> archer() const;
    Ptr<XLogicArrow> arrow() const;
    Ptr<XLogicDistance> getDistance() const;

    std::vector<Ptr<XLogicShotMetric>> shotMetrics() const { return parts<XLogicShotMetric>(); }
    bool hasMetrics() const { return partCount() > 0; }
    void createOrUpdateShotMetric(XEnumMetricType, const model::MetricValues&);
    std::optional<int> getShotSequence() const;
    void setShotSequence(int);

    Uuid endUUID, archerUUID;
    int shotInEnd = 0;  // its slot, from 1
    std::optional<Uuid> roundArrowUUID;
    Uuid shaftUUID = databaseConstants::shaftMidsizeUUID;
    std::optional<Uuid> arrowUUID;         // the numbered arrow
    std::optional<int> clusterShotNumber;  // which of its three tries at an animal
    std::optional<Uuid> equipConfigUUID;   // the archer's setup when it was last saved with a score
    std::int64_t date = 0;                 // when it was last saved

protected:
    void columns(Columns&) override;
    void attached() override { storedHit_ = *this; }
    void writeRow() override;
    void eraseAttachments() override;

private:
    void replaceHit(Hit, const std::function<void()>& alongWithIt = {});
    Ptr<XLogicShotMetric> metric(XEnumMetricType) const;

    Hit storedHit_;
};

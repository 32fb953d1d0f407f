#pragma once

#include <functional>

#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "model/scoring/ScoredRecord.h"
#include "model/scoring/shots/Hit.h"
#include "model/targets/Aspect.h"

class XLogicArrow;
class XLogicDistance;
class XLogicEnd;
class XLogicQuiver;
class XLogicShaft;
class XLogicShotMetric;
class XLogicUser;
struct PlottedShot;

namespace model {
struct MetricValues;
}

// One arrow of an end. The end creates it before it is shot.
class XLogicShot final : public ScoredRecord, public Hit {
public:
    const char* table() const override { return "shot"; }
    static int countShotsWithScore();  // of all archers

    // Each of these also updates the totals and the row of `analysis`, in one transaction. If that fails, the
    // shot has its old values again. While the database is closed, they do nothing.
    void place(const Hit&, std::optional<Aspect> shown = {});  // on a face
    void enter(std::string_view label);                        // on the score card: "X", "9", "M"; "-" clears
    void measure(double seconds, int stars);                   // call it before `place`
    void recallShot();                                         // undoes the shot and its measurements
    void save() override;

    // The label to show: "X", "9", and "M" for every miss. Empty: not shot yet.
    std::string fetchScoreString() const { return score == 0 ? "M" : scoreString.value_or(""); }
    bool canShowFace() const { return angle.has_value(); }
    std::optional<PlottedShot> plotted() const;  // none: its face is not on this device

    Ptr<XLogicEnd> setEnd() const;
    Ptr<XLogicShaft> shaft() const;

    // nullptr: unknown, or not on this device.
    Ptr<XLogicUser> archer() const;
    Ptr<XLogicArrow> arrow() const;
    Ptr<XLogicQuiver> quiver() const;  // of its setup
    Ptr<XLogicDistance> getDistance() const;

    std::vector<Ptr<XLogicShotMetric>> shotMetrics() const;
    bool hasMetrics() const { return partCount() > 0; }
    void createOrUpdateShotMetric(XEnumMetricType, const model::MetricValues&);
    std::optional<int> getShotSequence() const;
    void setShotSequence(int);

    Uuid endUUID, archerUUID;
    int shotInEnd = 0;  // its slot, from 1
    std::optional<Uuid> roundArrowUUID;
    Uuid shaftUUID = databaseConstants::shaftMidsizeUUID;
    std::optional<Uuid> arrowUUID;         // the numbered arrow of the quiver
    std::optional<int> clusterShotNumber;  // which of up to three arrows at an animal
    // The archer's setup when it was entered. It stays when the shot is corrected, and when it is taken back
    // more than 12 hours later.
    std::optional<Uuid> equipConfigUUID;
    // When it was last changed, and later each time. Before that it is as old as its end: another device may
    // have shot it before this one has made a place for it.
    std::int64_t date = 0;

protected:
    void columns(Columns&) override;
    void attached() override { storedHit_ = *this; }
    void writeRow() override;
    void eraseAttachments() override;

private:
    void replaceHit(Hit, const std::function<void()>& alongWithIt = {});
    bool isJustEntered() const;
    Ptr<XLogicShotMetric> metric(XEnumMetricType) const;

    Hit storedHit_;
};

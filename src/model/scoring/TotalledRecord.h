#pragma once

#include "model/scoring/ScoredRecord.h"
#include "model/scoring/Totals.h"

struct PlottedShot;

// An end-set, a round or an event. Its row stores the totals of everything beneath it.
class TotalledRecord : public ScoredRecord {
public:
    virtual Totals fetchScore() const;  // computed from the arrows
    void updateScoreMetrics();  // stores the totals, here and above; shots and ends call it themselves
    void correctTotals();       // stores them here after changes from the service, even if locked

    virtual bool canShowFace() const;
    virtual std::vector<PlottedShot> getShotArrows() const = 0;

    // Whether its summary shows groups of shots. This is only stored on this device, so it can be set even if
    // locked.
    bool isClusterAnalysisEnabled() const;
    void setClusterAnalysisEnabled(bool);

    Totals totals;  // as stored

protected:
    void baseColumns(Columns&) override;
    void partWasErased() override { updateScoreMetrics(); }
    virtual void updateFromParts() { totals = fetchScore(); }
};

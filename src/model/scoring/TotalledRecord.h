#pragma once

#include "model/scoring/ScoredRecord.h"
#include "model/scoring/Totals.h"
#include "model/scoring/shots/PlottedShot.h"

// An end-set, a round or an event: its row holds the totals of all beneath it, and it has a summary.
class TotalledRecord : public ScoredRecord {
public:
    virtual Totals fetchScore() const;  // from its arrows
    void updateScoreMetrics();          // stores them, here and above; shots and ends see to that themselves
    void correctTotals();               // here, after changes from the service, also where the archer may not

    virtual bool canShowFace() const;
    virtual std::vector<PlottedShot> getShotArrows() const = 0;

    // Whether its summary looks for groups of shots. Only this device knows, so a lock does not matter.
    bool isClusterAnalysisEnabled() const;
    void setClusterAnalysisEnabled(bool);

    Totals totals;  // as stored

protected:
    void baseColumns(Columns&) override;
    void partWasErased() override { updateScoreMetrics(); }
    virtual void takeFromParts() { totals = fetchScore(); }
};

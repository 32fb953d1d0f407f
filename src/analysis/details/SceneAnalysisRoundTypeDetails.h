#pragma once

#include "app/routes/analysis.h"
#include "display/scenes/PaperScene.h"
#include "reports/ReportManager.h"

class XDPickerVerticalCards;
class XLogicScoringStyle;

namespace route {

struct SceneAnalysisRoundTypeDetails {
    static constexpr std::string_view name = "sceneAnalysisRoundTypeDetails";
    Required<Uuid> archer;
    Required<Ptr<XLogicReport>> report;  // about a round type
    Required<Uuid> scoringStyle;
    Required<Ptr<reports::ReportManager>> manager;
};

}  // namespace route

// An archer's whole rounds of one type in one scoring style, below their best and average scores.
class SceneAnalysisRoundTypeDetails final : public PaperScene<route::SceneAnalysisRoundTypeDetails> {
public:
    SceneAnalysisRoundTypeDetails();

    void open(const Route&) override;
    void didShow() override;

private:
    using Statistics = reports::RoundTypeStatistics::Style;

    double addHead(const Route&, const XLogicScoringStyle&, const Statistics*);  // its height
    void addRounds(const Route&, const Statistics&, double top);

    Ptr<XD> content_;  // new each time the screen is opened
};

#pragma once

#include "app/Navigation.h"
#include "reports/ReportManager.h"

namespace route {

struct SceneAnalysisResults {
    static constexpr std::string_view name = "sceneAnalysisResults";
    Required<Uuid> archerUUID;  // whose shots they are
    Required<Ptr<XLogicReport>> reportItem;
    Required<Ptr<reports::ReportManager>> reportMgr;
};

}  // namespace route

// The result of one report, over the whole screen.
class SceneAnalysisResults final : public Overlay<route::SceneAnalysisResults> {
public:
    void open(const Route&) override;
    void didShow() override;
};

#pragma once

#include "app/look/appColors.h"
#include "display/XDisplayItem.h"
#include "reports/ReportManager.h"
#include "reports/XLogicReport.h"

namespace faces {
class FacePlot;
}

// The result of a report: bars or shots on a face, with a legend. The app shows that it is busy while missing
// data are fetched.
class XDisplayAnalysisGraphicTwo final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<Uuid> archerUUID;
        Required<Ptr<XLogicReport>> reportItem;
        Required<Ptr<reports::ReportManager>> reportMgr;
        Required<double> maxWidth;
    };
    explicit XDisplayAnalysisGraphicTwo(const Options&);

private:
    void showOrAsk();
    void askForBars();
    void askForShots();
    void showBars(const Ptr<const reports::ReportDigest>&);
    void showShots(const reports::ReportShots&);
    Ptr<faces::FacePlot> plotOf(const reports::ReportShots&, const std::array<ShotStyle, 2>&) const;
    void explainBelow(double y, const std::array<int, 2>& shotCounts, const std::array<ShotStyle, 2>&,
                      const std::string& periodKey = {});
    void say(std::string_view textKey);

    const Options options_;
    XLogicReport& report_;
    const reports::AnalysisType& type_;
    Hold wait_;
};

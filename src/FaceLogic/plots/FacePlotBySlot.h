#pragma once

#include <array>

#include "FaceLogic/groups/utilsAnalysis.h"
#include "FaceLogic/plots/FacePlot.h"
#include "FaceLogic/plots/XDWidgetShotSlot.h"

namespace faces {

// A face, 300 across, above a numbered slot for each end, or each arrow. Taps on a slot show in turn its
// shots, its shots and groups, its groups, and nothing, as at first.
class FacePlotBySlot : public FacePlot {
public:
    struct Options {
        Required<Ptr<XLogicUser>> archer;  // whose skill decides what is a group
        Required<PlottedShots> shotData1;
        PlottedShots shotData2{};
        ShotStyle shotStyle1 = appColors::assortedGreenShotStyle,
                  shotStyle2 = appColors::assortedOrangeShotStyle;
        bool isZoomable = false;
        double yLegendOffset = 0;  // free room below the sliders
    };

protected:
    struct Numbering {
        int (*numberOf)(const PlottedShot&);
        int highest;  // shots with a number beyond it get no slot
        double gapAboveSliders;
    };
    static const Numbering byEnd, byArrow;
    FacePlotBySlot(const Options&, const Numbering&);

private:
    struct ShotSlot {
        std::array<ShotSeries, 2> series{};
        ui::Color haloColor{};
        Ptr<XDWidgetShotSlot> marker{};
        std::vector<utilsAnalysis::Clustering> halos{};
    };

    void sortIntoSlots(std::span<const ShotSeries, 2>, const Numbering&);
    void addSlot(int number, const Options&);
    void step(ShotSlot&);
    bool showGroups(ShotSlot&);  // false: there are none
    void setState(ShotSlot&, XDWidgetShotSlot::State);
    void drawShots();

    Ptr<XLogicUser> archer_;
    std::vector<ShotSlot> slots_;
    std::vector<const ShotSlot*> shown_;  // the slots whose shots are on the face, the latest last
};

}  // namespace faces

struct XDisplayAnalysisFacePlotByEnd final : faces::FacePlotBySlot {
    explicit XDisplayAnalysisFacePlotByEnd(const Options& options) : faces::FacePlotBySlot(options, byEnd) {}
};

struct XDisplayAnalysisFacePlotByNumber final : faces::FacePlotBySlot {
    explicit XDisplayAnalysisFacePlotByNumber(const Options& options)
        : faces::FacePlotBySlot(options, byArrow) {}
};

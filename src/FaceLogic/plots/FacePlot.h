#pragma once

#include "FaceLogic/plots/PlotFace.h"
#include "FaceLogic/view/Magnifier.h"

namespace faces {

// The base of all plots of shots: a face, or one for each aspect of a 3D target, which a touch magnifies, and
// sliders below. The origin is the middle of the top edge.
class FacePlot : public XDisplayItem {
public:
    bool isValid() const { return !faces_.empty(); }  // false: it only says that there is nothing to plot
    double getEffectiveHeight() const { return effectiveHeight_; }
    ui::Size measure() const override { return {pixelDiameter_, effectiveHeight_}; }

protected:
    struct FaceLook {
        double aspectScale;
        bool isZoomable;
        double hintAlpha, aspectHintAlpha;  // 0: no hint
    };
    explicit FacePlot(double pixelDiameter);

    // Removes shots at faces that this app cannot draw, and returns the other faces.
    static std::vector<Uuid> keepKnownFaces(std::span<ShotSeries>);

    void addFaces(const Ptr<XLogicFace>&, std::span<const ShotSeries>, FaceLook);
    // Both return their height.
    double addShotSlider(double y);
    double addFaceSlider(double y, double alpha, bool fadesZoomFace);

    const double pixelDiameter_;
    double effectiveHeight_ = 0;
    std::vector<PlotFace> faces_;

private:
    void addFace(const XLogicFace&, std::optional<Aspect>, const FaceLook&);
    void sayNoData();
    double addSlider(double y, std::string title, double alpha, std::function<void(PlotFace&, double)>);
    ui::Rect frame() const override;

    Magnifier magnifier_;
};

}  // namespace faces

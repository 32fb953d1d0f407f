#pragma once

#include "FaceLogic/view/XDisplayFace.h"
#include "XDCommon/effects/ParticleWrapper.h"

// An arrow to drag: a dot as thick as its shaft, in a ring to hold it by, centred on the origin.
class XDisplayShot final : public XDisplayItem {
public:
    explicit XDisplayShot(const FaceMeasurements&);

    void setShaft(double cmDiameter);
    void setSelected(bool);  // rings spread from it
    void settle();           // it shrinks into place

    // Over the magnified face the arrow is magnified, too. Each label stands on both sides, since the finger
    // hides one.
    void showZoomState(bool);
    void setLabels(const std::string& score, std::optional<int> arrowNumber);

private:
    void paintLabels(ui::Pen&) const;

    FaceMeasurements face_;
    double zoomedShaft_ = 0;
    std::string score_, number_;
    Ptr<ui::Group> normalGroup_, zoomGroup_;
    ui::NodeRef dot_, zoomDot_;
    Ptr<ui::Drawing> labels_;
    ParticleWrapper::Effect rings_;
};

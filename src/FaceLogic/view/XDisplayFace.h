#pragma once

#include "FaceLogic/rules/FaceGeometry.h"
#include "FaceLogic/view/XDisplayShotSimple.h"

class XLogicFace;

struct FaceMeasurements {
    double pixelsPerCentimeter, zoomFactor;
};

// A target face around the origin, and its magnified twin. A "face point" is one in the frame of `faceImage`.
class XDisplayFace final : public XDisplayItem {
public:
    static constexpr double zoomDiameter = 900;

    struct Options {
        Required<double> pixelDiameter;
        Ptr<XLogicScoringStyle> scoringStyle{};        // none: it only shows shots
        std::function<void()> aspectChangeCallback{};  // gives a face with aspects its button "FLIP"
        std::function<void()> doClusteringCallback{};  // gives it the button "CLUSTERING"
    };
    XDisplayFace(const XLogicFace&, Options);

    const faces::FaceGeometry& geometry() const { return *geometry_; }  // until the aspect changes
    double pixelDiameter() const { return geometry_->pixelDiameter(); }
    double zoomFactor() const { return zoomDiameter / pixelDiameter(); }
    FaceMeasurements getMeasurements() const;
    bool hasSpotsInCorners() const;  // the lower ones, where other faces leave room for buttons and hints
    bool hasSpotsInUpperCorners() const;
    double buttonsTop() const { return pixelDiameter() / 2 - 26; }
    const std::vector<ui::Rect>& buttons() const { return buttons_; }  // in the frame of `faceImage`

    ShotPosition scoreArrowOnFace(ui::Point facePoint, double shaftRadiusCm, bool useInsideOut,
                                  int placeInGroup = 1) const;

    // An arrow without a parent goes into `normalArrowGroup`. False, nullptr: the shot has no position.
    bool placeArrow(const ui::NodeRef& arrow, const Hit&);
    Ptr<XDisplayShotSimple> placeArrowOnZoom(const PlottedShot&, const std::optional<ShotStyle>& = {},
                                             std::optional<double> pixelsPerCentimeter = {});
    void removeShotFromZoom(const Uuid& shot);
    void clearZoomArrows() { zoomArrowGroup->clear(); }
    bool hasArrowsOnFace() const { return !zoomArrowGroup->children().empty(); }

    void showZoom(bool);
    // Moves the twin so that this point is at the same place on both.
    void positionZoomFace(ui::Point facePoint);
    // Keeps a finger, in points of the screen, where its arrow, `fingerDeltaY` above it, is near the face.
    ui::Point limitArrowMovement(ui::Point finger, double fingerDeltaY = 0) const;

    void setFaceScale(double);  // the twin keeps its size
    void setFaceAlpha(double);  // not of its arrows
    void setZoomFaceAlpha(double);

    // While the face has arrows, the aspect cannot change, and a toast says so. Unknown aspects are ignored.
    std::optional<Aspect> faceAspect() const { return geometry_->aspect(); }
    void updateAspect(Aspect);
    void limitAspects(const std::vector<Aspect>&);
    void setNextFaceAspect();

    // Each has its origin at the centre of the face.
    const Ptr<ui::Group> faceImage = ui::group(), normalArrowGroup = ui::group();
    const Ptr<ui::Group> zoomFace = ui::group(), zoomArrowGroup = ui::group(), zoomOverlayGroup = ui::group();

private:
    void addArt();
    void addButtons();
    void prepareZoom();

    Options options_;
    double cmDiameter_;
    std::unique_ptr<faces::FaceGeometry> geometry_;
    std::vector<Aspect> allowedAspects_;
    std::vector<ui::Rect> buttons_;
    Ptr<ui::Drawing> art_, zoomPlate_, zoomArt_;
};

// Throws for an unknown type of face.
Ptr<XDisplayFace> displayFaceFactory(const XLogicFace&, XDisplayFace::Options);

#include "FaceLogic/plots/PlotFace.h"

#include <cmath>

#include "model/targets/XLogicFace.h"

namespace faces {

namespace {

// A wide miss is drawn nearer, so that its dot does not cover what is around the plot.
ui::Point keptOnSheet(ui::Point at, double pixelDiameter) {
    const double beyond = std::max(std::abs(at.x), std::abs(at.y)) / (pixelDiameter / 2 + 5);
    return beyond > 1 ? ui::Point{at.x / beyond, at.y / beyond} : at;
}

// The dots of a season would merge into one blot. So many dots shrink, and together cover no more than
// `roomy` dots: the rings and the dense middle of the cloud can still be seen.
double shrinkage(double dotsOnASpot) {
    constexpr double roomy = 200;
    return std::sqrt(roomy / std::max(roomy, dotsOnASpot));
}

}  // namespace

PlotFace::PlotFace(const XLogicFace& face, double pixelDiameter, std::optional<Aspect> aspect, double scale)
    : face_(displayFaceFactory(face, {.pixelDiameter = pixelDiameter})),
      shareOfFullFace_(face.faceGroupScaleFactor) {
    if (aspect) face_->updateAspect(*aspect);
    face_->setFaceScale(scale);
}

PlottedShots PlotFace::ownOf(const PlottedShots& shots) const {
    PlottedShots own;
    std::ranges::copy_if(shots, std::back_inserter(own), [this](const auto& shot) { return owns(shot); });
    return own;
}

void PlotFace::showShots(std::span<const ShotSeries> all) {
    dots_.clear();
    for (const ShotSeries& series : all)
        for (const PlottedShot& shot : series.shots)
            if (const auto at = owns(shot) ? face_->geometry().placeOf(shot) : std::nullopt)
                dots_.push_back({keptOnSheet(*at, face_->pixelDiameter()), shaftPixels(shot), series.style});
    draw();
}

void PlotFace::setShotAlpha(double alpha) {
    shotAlpha_ = alpha;
    draw();
}

void PlotFace::draw() const {
    face_->normalArrowGroup->clear();
    face_->clearZoomArrows();
    if (dots_.empty()) return;
    // The smallest dot on the screen, however the face itself is scaled.
    const double thinnest = std::max(2., 4 * shrinkage(double(dots_.size())));
    face_->normalArrowGroup->add(drawing(1, thinnest / face_->faceImage->get(ui::Prop::XScale)));
    face_->zoomArrowGroup->add(drawing(face_->zoomFactor(), thinnest));
}

ui::NodeRef PlotFace::drawing(double scale, double thinnest) const {
    const double thickness = scale * shrinkage(double(dots_.size()) / face_->geometry().clusterGroups());
    const auto shaftOf = [=](const Dot& dot) { return std::max(thinnest, dot.shaft * thickness); };
    double widest = 0;
    for (const Dot& dot : dots_)
        widest = std::max(widest, XDisplayShotSimple::widthOfDot(shaftOf(dot), dot.style));
    const ui::Rect area = areaOfDots(scale, widest);
    const auto paint = [=, dots = dots_, alpha = shotAlpha_](ui::Pen& pen) {
        for (const Dot& dot : dots)
            XDisplayShotSimple::paintDot(pen, {dot.at.x * scale - area.x, dot.at.y * scale - area.y},
                                         shaftOf(dot), dot.style, alpha);
    };
    return ui::drawing({.at = {area.x, area.y, ui::TopLeft}, .size = {area.w, area.h}, .paint = paint});
}

// The drawing is no larger than its dots need: that of a whole magnified face would take many megabytes, and
// overlap what stands below the face.
ui::Rect PlotFace::areaOfDots(double scale, double widest) const {
    const double room = widest / 2 + 1;
    const auto [left, right] =
        std::ranges::minmax_element(dots_, {}, [](const Dot& dot) { return dot.at.x; });
    const auto [top, bottom] =
        std::ranges::minmax_element(dots_, {}, [](const Dot& dot) { return dot.at.y; });
    const double x = std::floor(left->at.x * scale - room), y = std::floor(top->at.y * scale - room);
    return {x, y, std::ceil(right->at.x * scale + room) - x, std::ceil(bottom->at.y * scale + room) - y};
}

bool PlotFace::owns(const PlottedShot& shot) const {
    return !face_->faceAspect() || shot.faceAspect == face_->faceAspect();
}

// The shaft is as thick, compared with the rings, as on the face that it was shot at.
double PlotFace::shaftPixels(const PlottedShot& shot) const {
    const double fullFacePixels =
        face_->pixelDiameter() * face_->geometry().faceScaleFactor() / shareOfFullFace_;
    const double fullFaceCm = shot.faceCmDiameter / shot.faceGroupScaleFactor;
    return shot.shaftDiameter * fullFacePixels / fullFaceCm;
}

}  // namespace faces

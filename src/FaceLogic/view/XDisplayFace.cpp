/*
 * Draws a target face and its enlarged twin, turns points on the face into scores and places the
 * dots of shots on either. All of it rests on one geometry object, which painting, scoring and
 * placing read; a new aspect replaces that object whole, which is refused while the twin holds
 * arrows. The twin's pictures are made ahead for a face with a scoring style; without one they are
 * given up whenever the twin is hidden. Positions are face points around the centre, and
 * `zoomFactor()` converts them for the twin.
 */
#include "FaceLogic/view/XDisplayFace.h"

#include "FaceLogic/art/faceArt.h"
#include "XDCommon/buttons/XDButton.h"
#include "base/Notices.h"
#include "base/log.h"
#include "base/tr.h"
#include "model/targets/XLogicFace.h"

using faces::FaceGeometry;
using ui::Prop;

namespace {

constexpr double margin = 5;  // around the face, within which an arrow may be put
constexpr double buttonEdge = 32;
constexpr double alphaUnderZoom = .5;
constexpr int refusalMs = 2000;

void put(ui::Node& node, ui::Point at) {
    node.set(Prop::X, at.x);
    node.set(Prop::Y, at.y);
}

}  // namespace

Ptr<XDisplayFace> displayFaceFactory(const XLogicFace& face, XDisplayFace::Options options) {
    return std::make_shared<XDisplayFace>(face, std::move(options));
}

// The geometry is made from the two members before it, and `pixelDiameter()` reads the geometry,
// so nothing that asks for a size may run earlier.
XDisplayFace::XDisplayFace(const XLogicFace& face, Options options)
    : options_(std::move(options)),
      cmDiameter_(face.cmDiameter),
      geometry_(FaceGeometry::of({face.type, cmDiameter_, options_.pixelDiameter})),
      allowedAspects_(geometry_->aspects()) {
    add(faceImage)->name = "faceImage";
    add(zoomFace)->name = "zoomFace";
    addArt();
    addButtons();
    faceImage->add(normalArrowGroup);
    zoomFace->add(zoomArrowGroup);
    zoomFace->add(zoomOverlayGroup);
    zoomFace->overlapsOnPurpose = true;
    zoomFace->visible(false);
    prepareZoom();
}

void XDisplayFace::addArt() {
    // The painter looks up `geometry_` when it paints, not when it is made. After a change of
    // aspect, `changed()` on the drawing is therefore enough.
    const auto paintAt = [this](double diameter) {
        return [this, diameter](ui::Pen& pen) {
            faceArt::paint(pen, diameter, *geometry_, options_.scoringStyle.get());
        };
    };
    const auto paintPlate = [this](ui::Pen& pen) { faceArt::paintPlate(pen, zoomDiameter, *geometry_); };
    const ui::Size size{pixelDiameter(), pixelDiameter()}, zoomed{zoomDiameter, zoomDiameter};
    art_ = faceImage->add(ui::drawing({.size = size, .paint = paintAt(size.w)}));
    zoomPlate_ = zoomFace->add(ui::drawing({.size = zoomed, .paint = paintPlate, .isKeptWhole = true}));
    zoomArt_ = zoomFace->add(ui::drawing({.size = zoomed, .paint = paintAt(zoomed.w), .isKeptWhole = true}));
    // The plate stays hidden until `setZoomFaceAlpha` makes the art above it translucent.
    zoomPlate_->visible(false);
}

void XDisplayFace::addButtons() {
    // `x` counts from the left edge of the face, while the frame of `faceImage` starts at its
    // centre. With a diameter of 300, an `x` of 34 becomes -116, and the top is at 150 - 26 = 124.
    const auto addButton = [this](std::string_view name, double x, ReleaseAction action) {
        buttons_.push_back({x - pixelDiameter() / 2, buttonsTop(), buttonEdge, buttonEdge});
        faceImage->add(XDButton::getButton(name, std::move(action)))->moveTo(buttons_.back().x, buttonsTop());
    };
    if (faceAspect() && options_.aspectChangeCallback)
        addButton("FLIP", 34, [this] {
            // The aspect comes first, so that the callback finds the new one. It is called even if
            // arrows kept the aspect as it was.
            setNextFaceAspect();
            std::function(options_.aspectChangeCallback)();  // a copy: the callback may delete the face
        });
    // At a diameter of 300, the centred button starts at 134 - 150 = -16 and ends at 16. The other
    // place, 0, is the left edge; its 32 pixels end just before "FLIP" at 34.
    if (options_.doClusteringCallback)  // where spots fill the corners, there is room between them
        addButton("CLUSTERING", hasSpotsInCorners() ? (pixelDiameter() - buttonEdge) / 2 : 0,
                  options_.doClusteringCallback);
}

// A face that scores has its twin ready before the first arrow is picked up; others paint it when touched.
void XDisplayFace::prepareZoom() {
    if (!options_.scoringStyle) return;
    // The plate is looked at when the timer fires, so an alpha set in the meantime still counts.
    scope_.after(0, [this] {
        zoomArt_->prepare();
        if (zoomPlate_->visible()) zoomPlate_->prepare();
    });
}

// Spots that stand one above the other on the vertical axis have an x of 0 and do not count as
// corners.
bool XDisplayFace::hasSpotsInCorners() const {
    return geometry_->clusterGroups() > 1 && geometry_->spotCentre(1).x < 0;
}

// y grows downwards: a first spot at the lower left fills corners, but not the upper ones.
bool XDisplayFace::hasSpotsInUpperCorners() const {
    return hasSpotsInCorners() && geometry_->spotCentre(1).y < 0;
}

FaceMeasurements XDisplayFace::getMeasurements() const {
    return {geometry_->pxPerCm(), zoomFactor()};
}

ShotPosition XDisplayFace::scoreArrowOnFace(ui::Point facePoint, double shaftRadiusCm, bool useInsideOut,
                                            int placeInGroup) const {
    return geometry_->score(facePoint, {shaftRadiusCm, useInsideOut, options_.scoringStyle, placeInGroup});
}

// Without a position the arrow is left untouched, with or without a parent.
bool XDisplayFace::placeArrow(const ui::NodeRef& arrow, const Hit& hit) {
    const auto place = geometry_->placeOf(hit);
    if (!place) return false;
    if (!arrow->parent()) normalArrowGroup->add(arrow);
    // The arrow may already hang in a group with another origin or scale, so the point goes
    // through the stage into the frame of its parent. The parent must be settled before this.
    put(*arrow, arrow->parent()->fromStage(faceImage->toStage(*place)));
    return true;
}

Ptr<XDisplayShotSimple> XDisplayFace::placeArrowOnZoom(const PlottedShot& shot,
                                                       const std::optional<ShotStyle>& style,
                                                       std::optional<double> pixelsPerCentimeter) {
    const auto place = geometry_->placeOf(shot);
    if (!place) return nullptr;
    // `pixelsPerCentimeter` is meant at the size of the face and is enlarged here. With a diameter
    // of 300 the factor is 3: a place of (10, -20) becomes (30, -60), and 10 pixels per centimetre
    // become 30.
    const auto marker = std::make_shared<XDisplayShotSimple>(XDisplayShotSimple::Options{
        shot, pixelsPerCentimeter.value_or(geometry_->pxPerCm()) * zoomFactor(), style});
    put(*marker, {place->x * zoomFactor(), place->y * zoomFactor()});
    return zoomArrowGroup->add(marker);
}

void XDisplayFace::removeShotFromZoom(const Uuid& shot) {
    // Iterates over a copy, as `remove()` changes the list of children. Nodes that are not shots
    // stay, and each marker with this id goes.
    for (const ui::NodeRef& node : std::vector(zoomArrowGroup->children()))
        if (const auto* marker = dynamic_cast<XDisplayShotSimple*>(node.get());
            marker && marker->shotUUID == shot)
            node->remove();
}

void XDisplayFace::showZoom(bool isShown) {
    if (zoomFace->visible() == isShown) return;
    zoomFace->visible(isShown);
    // The twin returns to the centre whenever it is shown or hidden, so `positionZoomFace` has an
    // effect only if called after this.
    put(*zoomFace, {});
    faceImage->set(Prop::Alpha, isShown ? alphaUnderZoom : 1);
    if (isShown || options_.scoringStyle) return;
    zoomArt_->changed();  // frees the pictures: a plot may have four faces
    zoomPlate_->changed();
}

void XDisplayFace::positionZoomFace(ui::Point facePoint) {
    // A face point p is drawn at p * scale on the face and at p * zoomFactor on the twin; the
    // shift is the difference. With scale 1, factor 3 and p.x = 50 the twin moves by -100, and its
    // 150 lands on 50 again.
    const double factor = faceImage->get(Prop::XScale) - zoomFactor();
    put(*zoomFace, {facePoint.x * factor, facePoint.y * factor});
}

ui::Point XDisplayFace::limitArrowMovement(ui::Point finger, double fingerDeltaY) const {
    const ui::Point centre = toStage({});
    const double reach = faceImage->get(Prop::XScale) * (pixelDiameter() / 2 + margin);
    // The finger is `fingerDeltaY` below its arrow, so its range moves down by as much. With the
    // centre at 400, a reach of 155 and a delta of 60 the finger may go from 305 to 615, and the
    // arrow from 245 to 555.
    const double y = centre.y + fingerDeltaY;
    return {std::clamp(finger.x, centre.x - reach, centre.x + reach),
            std::clamp(finger.y, y - reach, y + reach)};
}

void XDisplayFace::setFaceScale(double scale) {
    faceImage->set(Prop::XScale, scale);
    faceImage->set(Prop::YScale, scale);
}

void XDisplayFace::setFaceAlpha(double alpha) {
    // Set on the art alone, since `showZoom` overwrites the alpha of the whole `faceImage`.
    art_->set(Prop::Alpha, alpha);
}

void XDisplayFace::setZoomFaceAlpha(double alpha) {
    zoomArt_->set(Prop::Alpha, alpha);
    zoomPlate_->visible(alpha < 1);
    // The plate may have become visible just now and then needs its picture, too.
    prepareZoom();
}

void XDisplayFace::updateAspect(Aspect aspect) {
    // Asking for the present aspect ends here, so it brings no toast even when there are arrows.
    if (aspect == faceAspect()) return;
    if (std::ranges::count(geometry_->aspects(), aspect) == 0)
        return logOnce("Unknown Aspect: " + std::string(stored(aspect)));
    // What counts are the arrows on the twin; those in `normalArrowGroup` do not block the change.
    if (hasArrowsOnFace())
        return notices().transientWarning(tr("xdFace_CannotChangeAspect"), refusalMs, true);

    // The old geometry is still read for the arguments and is deleted by the assignment, so no
    // reference from `geometry()` may be kept across this call.
    geometry_ = FaceGeometry::of({geometry_->type(), cmDiameter_, pixelDiameter(), aspect});
    art_->changed();
    zoomArt_->changed();
    prepareZoom();
}

void XDisplayFace::limitAspects(const std::vector<Aspect>& aspects) {
    std::vector<Aspect> known;
    for (const Aspect aspect : aspects)
        if (std::ranges::count(geometry_->aspects(), aspect) > 0) known.push_back(aspect);
    // With nothing usable in the list the former limits stay, so `allowedAspects_` is not emptied.
    // A face without aspects also leaves here, before `faceAspect()` is dereferenced.
    if (known.empty()) return;
    // The caller's order is kept, and "FLIP" steps through it. The limits hold even if arrows then
    // prevent the change below.
    allowedAspects_ = known;
    if (std::ranges::count(known, *faceAspect()) == 0) updateAspect(known.front());
}

// An end may show an aspect that its station no longer allows; the next is then the first.
void XDisplayFace::setNextFaceAspect() {
    if (!faceAspect()) return;
    // From the last allowed aspect the step reaches the end and wraps round to the first. If only
    // one is allowed and shown, `updateAspect` gets the present one and does nothing.
    auto next = std::ranges::find(allowedAspects_, *faceAspect());
    if (next != allowedAspects_.end()) ++next;
    updateAspect(next == allowedAspects_.end() ? allowedAspects_.front() : *next);
}

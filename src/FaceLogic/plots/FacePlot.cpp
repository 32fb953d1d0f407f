/*
 * Builds what the shot plots have in common: display faces collected in `faces_`, a magnifier that
 * watches them, and sliders that fade them. A derived constructor filters its series with
 * `keepKnownFaces`, hands the chosen face to `addFaces`, stops if `isValid` is false, and then
 * adds its sliders and sets `effectiveHeight_`, from which `measure` and `frame` take the height.
 * Faces have to come before sliders, since a slider applies its first alpha at once to the faces
 * that exist.
 */
#include "FaceLogic/plots/FacePlot.h"

#include <map>

#include "app/look/fonts.h"
#include "base/log.h"
#include "base/tr.h"
#include "display/sliders/XDisplayTransparencySlider.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

namespace faces {

namespace {

// Two things have to hold: the record can be fetched, and its type is one that `FaceGeometry`
// lists.
bool canDraw(const Uuid& id) {
    const auto face = XLogicFace::fetchFaceIfExists(id);
    if (face && std::ranges::count(FaceGeometry::types(), face->type) > 0) return true;
    logOnce("Shots at an unknown face are left out of the plot");
    return false;
}

// Only reports. The shots stay in the series and drop out later, because no `PlotFace` owns their
// aspect. The first stray ends both loops.
void logStrayAspects(std::span<const ShotSeries> all, const std::vector<Aspect>& aspects) {
    for (const ShotSeries& series : all)
        for (const PlottedShot& shot : series.shots)
            if (std::ranges::count(aspects, shot.faceAspect) == 0)
                return logOnce("Shots without an aspect of their face are left out of the plot");
}

}  // namespace

FacePlot::FacePlot(double pixelDiameter)
    : pixelDiameter_(pixelDiameter), magnifier_({.opened = [](XDisplayFace& face) { face.toFront(); }}) {}

// The ids come back in the order of their first appearance. `isKnown` spans all series, so each id
// is looked up once, however many shots share it.
std::vector<Uuid> FacePlot::keepKnownFaces(std::span<ShotSeries> all) {
    std::map<Uuid, bool> isKnown;
    std::vector<Uuid> known;
    for (ShotSeries& series : all) {
        for (const PlottedShot& shot : series.shots)
            if (!isKnown.contains(shot.faceUUID) && (isKnown[shot.faceUUID] = canDraw(shot.faceUUID)))
                known.push_back(shot.faceUUID);
        // The loop above has entered each id of this series, so the lookup here adds none.
        std::erase_if(series.shots, [&](const PlottedShot& shot) { return !isKnown[shot.faceUUID]; });
    }
    return known;
}

// A null face leaves `faces_` empty, which is what makes `isValid` false. `series` serves only the
// report about stray aspects.
void FacePlot::addFaces(const Ptr<XLogicFace>& face, std::span<const ShotSeries> series, FaceLook look) {
    if (!face) return sayNoData();
    if (!face->faceGroup->hasFaceAspects) return addFace(*face, {}, look);
    const std::vector<Aspect> aspects = face->faceGroup->getAspectList();
    for (const Aspect aspect : aspects) addFace(*face, aspect, look);
    logStrayAspects(series, aspects);
}

void FacePlot::addFace(const XLogicFace& record, std::optional<Aspect> aspect, const FaceLook& look) {
    const ui::Point centre = aspect ? aspectPlace(*aspect, pixelDiameter_, look.isZoomable ? 5 : 0)
                                    : ui::Point{0, pixelDiameter_ / 2};
    const double scale = aspect ? look.aspectScale : 1;
    // The magnifier gets the display face, not the `PlotFace`, which can move in memory when
    // `faces_` grows.
    const Ptr<XDisplayFace> face = add(faces_.emplace_back(record, pixelDiameter_, aspect, scale).face());
    face->moveTo(centre.x, centre.y);
    magnifier_.watch(face);

    const double hintAlpha = aspect ? look.aspectHintAlpha : look.hintAlpha;
    if (!look.isZoomable || hintAlpha == 0 || face->hasSpotsInCorners()) return;
    const ui::NodeRef hint = ui::image({.file = {"faces/touchToZoomOrScroll.png"},
                                        .size = ui::Size{pixelDiameter_ + 20, pixelDiameter_ + 20}});
    hint->set(ui::Prop::Alpha, hintAlpha);
    face->faceImage->insert(hint, 0);
}

void FacePlot::sayNoData() {
    const auto text = add(ui::text({.text = tr("xdAnalysisNoData"),
                                    .at = {0, pixelDiameter_ / 2},
                                    .font = BoldFontName,
                                    .fontSize = 22,
                                    .width = pixelDiameter_,
                                    .align = ui::Align::Centre,
                                    .color = "RED_MEDIUM"}));
    // The text is centred on the middle of the plot, so it ends half its own height below: a
    // diameter of 300 and a text 40 high give 170.
    effectiveHeight_ = (pixelDiameter_ + text->size().h) / 2;
}

double FacePlot::addShotSlider(double y) {
    return addSlider(y, tr("xdAnalysisFace_shotTransparency"), 1, &PlotFace::setShotAlpha);
}

double FacePlot::addFaceSlider(double y, double firstAlpha, bool fadesZoomFace) {
    return addSlider(y, tr("xdAnalysisFace_faceTransparency"), firstAlpha, [=](PlotFace& on, double alpha) {
        on.face()->setFaceAlpha(alpha);
        if (fadesZoomFace) on.face()->setZoomFaceAlpha(alpha);
    });
}

// `fadeAll` walks `faces_` at each change of the slider. It also runs once beforehand, so that the
// faces start with the alpha that the slider shows. The callback points at this plot, so the
// slider must not outlive it.
double FacePlot::addSlider(double y, std::string title, double firstAlpha,
                           std::function<void(PlotFace&, double)> fade) {
    const auto fadeAll = [this, fade](double alpha) {
        for (PlotFace& face : faces_) fade(face, alpha);
    };
    fadeAll(firstAlpha);
    const auto slider = appendItem<XDisplayTransparencySlider>(
        {.title = std::move(title), .initialValue = firstAlpha, .onTransparencyChange = fadeAll}, {.y = y});
    return slider->measure().h;
}

// The magnified face is left out, or a page would grow while it is open.
ui::Rect FacePlot::frame() const {
    return {-pixelDiameter_ / 2, 0, pixelDiameter_, effectiveHeight_};
}

}  // namespace faces

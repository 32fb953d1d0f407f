/*
 * Draws one arrow in two looks, a normal one and a magnified one, of which showZoomState shows
 * exactly one. setShaft sizes the dots of both from the scale of the face, and the labels belong
 * to the magnified look only. They are painted on demand from the texts that setLabels has stored.
 */
#include "scoring/quiver/XDisplayShot.h"

#include <cmath>
#include <numbers>

#include "app/look/fonts.h"
#include "scoring/pop.h"

namespace {

constexpr double handleRadius = 15, zoomHandleRadius = 32;
constexpr double labelsSide = 120;

ui::NodeRef addRingAndDot(ui::Group& look, double radius) {  // returns the dot
    const ui::Color color = appColors::normalShotStyle.color;
    look.add(ui::image({.file = {"facePlotting/arrowRingRaw.png"},
                        .size = ui::Size{2 * radius, 2 * radius},
                        .tint = {color, .4}}));
    // The dot starts with a width of 1 and gets its real size from setShaft.
    return look.add(ui::image({.file = {"facePlotting/shotRaw.png"}, .size = ui::Size{1, 1}, .tint = color}));
}

void setDiameter(ui::Node& dot, double diameter) {
    dot.set(ui::Prop::Width, diameter);
    dot.set(ui::Prop::Height, diameter);
}

// With a white edge, so that it can be read on every ring.
void paintEdged(ui::Pen& pen, const ui::TextOptions& text) {
    constexpr double edge = .9;
    ui::TextOptions copy = text;
    copy.color = "WHITE";
    // Eight white copies stand around the text in steps of 45 degrees, the second one shifted by
    // about .64 both ways. The text itself has to be painted last to lie on top.
    for (int eighth = 0; eighth < 8; ++eighth) {
        copy.at.x = text.at.x + edge * std::cos(eighth * std::numbers::pi / 4);
        copy.at.y = text.at.y + edge * std::sin(eighth * std::numbers::pi / 4);
        pen.text(copy);
    }
    pen.text(text);
}

}  // namespace

XDisplayShot::XDisplayShot(const FaceMeasurements& face)
    : face_(face), normalGroup_(add(ui::group())), zoomGroup_(add(ui::group())) {
    overlapsOnPurpose = true;
    dot_ = addRingAndDot(*normalGroup_, handleRadius);
    zoomDot_ = addRingAndDot(*zoomGroup_, zoomHandleRadius);
    labels_ = zoomGroup_->add(
        ui::drawing({.size = {labelsSide, labelsSide}, .paint = [this](ui::Pen& pen) { paintLabels(pen); }}));
    labels_->overlapsOnPurpose = true;  // on the ring
    showZoomState(false);
}

void XDisplayShot::setShaft(double cmDiameter) {
    constexpr double smallestSeen = 3.5;
    const double pixels = cmDiameter * face_.pixelsPerCentimeter;
    zoomedShaft_ = pixels * face_.zoomFactor;
    // Only the normal dot has a least size; the magnified one keeps the true scale. With 5 pixels
    // per centimetre and a zoom factor of 4, a shaft of .5 cm gives 2.5 pixels, drawn as 3.5, and
    // 10 when magnified.
    setDiameter(*dot_, std::max(pixels, smallestSeen));
    setDiameter(*zoomDot_, zoomedShaft_);
}

void XDisplayShot::setSelected(bool isSelected) {
    // Stopping the old rings first means that selecting twice does not leave two sets of them.
    ParticleWrapper::stopEmitter(rings_);
    if (!isSelected) return;
    // The rings are placed at the arrow's present position and added to its parent, so the arrow
    // needs a parent by now. toFront then lifts it above them.
    rings_ = ParticleWrapper::doRing(scope_, {get(ui::Prop::X), get(ui::Prop::Y)}, {0, 1, 0});
    if (const auto rings = rings_.lock()) parent()->add(rings)->name = "rings";  // beneath any pop-up
    toFront();
}

void XDisplayShot::settle() {
    // Scaling the group instead of the whole arrow leaves the magnified look alone.
    pop(scope_, *normalGroup_, 1.5);
}

void XDisplayShot::showZoomState(bool isZoomed) {
    normalGroup_->visible(!isZoomed);
    zoomGroup_->visible(isZoomed);
}

void XDisplayShot::setLabels(const std::string& score, std::optional<int> arrowNumber) {
    const std::string number = arrowNumber ? '#' + std::to_string(*arrowNumber) : "";
    // Equal texts return early, so repeated calls cost no repainting.
    if (score == score_ && number == number_) return;
    score_ = score;
    number_ = number;
    labels_->changed();
}

// The labels keep clear of the dot, because its rim decides whether it touches a line.
void XDisplayShot::paintLabels(ui::Pen& pen) const {
    constexpr double middle = labelsSide / 2;
    // A magnified shaft of 10 would give 7 and is raised to 9, one of 30 gives 17, and one of 70
    // is held at 32, the radius of the ring.
    const double clear = std::clamp(zoomedShaft_ / 2 + 2, 9., zoomHandleRadius);
    for (const int side : {-1, 1}) {
        // Each text is anchored at the edge that faces the dot, so longer ones grow outwards.
        paintEdged(pen, {.text = score_,
                         .at = {middle + side * clear, middle, side < 0 ? ui::Right : ui::Left},
                         .font = BoldFontName,
                         .fontSize = 20,
                         .color = "BLACK"});
        paintEdged(pen, {.text = number_,
                         .at = {middle, middle + side * clear, side < 0 ? ui::Bottom : ui::Top},
                         .font = BoldFontName,
                         .fontSize = 14,
                         .color = "ARROW_NUMBERS"});
    }
}

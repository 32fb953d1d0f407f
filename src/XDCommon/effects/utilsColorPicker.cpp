/*
 * Lets the user pick a colour with a square for saturation and darkness, a bar for hue and one for
 * alpha. `Marks` is the state in between: `show` turns the given colour into marks, a drag changes
 * the marks it is about, and `setMarks` repaints the fills and moves the markers from them. The
 * listener hears nothing during drags; `doGoBack` turns the marks into a colour and calls it once,
 * as the panel begins to slide away.
 */
#include "XDCommon/effects/utilsColorPicker.h"

#include <algorithm>
#include <cmath>

#include "app/Navigation.h"
#include "app/look/covers.h"
#include "platform/screen.h"
#include "platform/transitions.h"

namespace {

// The square ends .5 from its centre and a bar runs from .575 to .725, which leaves a gap of .075.
constexpr double slideMs = 300, barCentre = .65, barWidth = .15;  // of the square's side
constexpr ui::Rgba white{}, black{0, 0, 0}, gray{.85, .85, .85};
constexpr ui::Rgba hueBar[] = {{1, 0, 0}, {1, 0, 1}, {0, 0, 1}, {0, 1, 1}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}};

ui::Rgba mixed(ui::Rgba from, ui::Rgba to, double part) {
    return {std::lerp(from.r, to.r, part), std::lerp(from.g, to.g, part), std::lerp(from.b, to.b, part)};
}

// Where the markers stand, each from 0 to 1.
struct Marks {
    double hue = 0, saturation = 0, darkness = 0, alpha = 1;

    static Marks of(ui::Rgba color) {
        const auto [r, g, b, alpha] = color;
        const double largest = std::max({r, g, b}), range = largest - std::min({r, g, b});
        // Greys have no hue, and the divisions below would be by 0; black is caught here as well.
        if (range == 0) return {0, 0, 1 - largest, alpha};
        // Counts sixths of the way down `hueBar`: blue is 2, green 4. Yellow gives (0 - 1) / 1 =
        // -1, which the + 6 below wraps to 5.
        const double sixths = largest == r   ? (b - g) / range
                              : largest == g ? 4 + (r - b) / range
                                             : 2 + (g - r) / range;
        return {std::fmod(sixths + 6, 6) / 6, range / largest, 1 - largest, alpha};
    }
    ui::Rgba pureHue() const {
        // Hue 1 would give segment 6 and read past the last stop; held at 5, it mixes fully to the
        // closing red.
        const int segment = std::min(5, int(hue * 6));
        return mixed(hueBar[segment], hueBar[segment + 1], hue * 6 - segment);
    }
    ui::Rgba color(double withAlpha) const {
        // Undoes `of`: {.5, .25, .25} has hue 0 and .5 for saturation and darkness, which gives
        // {1, .5, .5} and then, half way to black, the same colour again.
        ui::Rgba color = mixed(mixed(white, pureHue(), saturation), black, darkness);
        color.a = withAlpha;
        return color;
    }
};

class ColorPicker final : public ui::Group {
public:
    struct Options {
        std::function<void(ui::Rgba)> listener;
    };
    explicit ColorPicker(Options);

    void setMarks(const Marks&);
    void doGoBack();
    bool isClosing = false;

private:
    void addBackdrop();
    void addParts();
    void addMarkers();
    ui::NodeRef addBox(ui::Point centre, ui::Size, ui::Paint);
    void onDrag(ui::Node&, std::function<void(Marks&, ui::Point inSquare)>);
    double belowScreen() const { return screenCentre().y + screenSize().h; }

    const double side_ = .4 * std::min(screenSize().w, screenSize().h);
    std::function<void(ui::Rgba)> listener_;
    // Marks are kept rather than a colour: a drag to grey would otherwise lose the hue.
    Marks marks_;
    Ptr<ui::Group> panel_;  // its origin is the centre of the square
    ui::NodeRef backdrop_, square_, alphaBar_, preview_, squareMarker_, hueMarker_, alphaMarker_;
};

ColorPicker::ColorPicker(Options options) : listener_(std::move(options.listener)) {
    addBackdrop();
    // The bars make the plate reach further right and down, so its centre lies .075 from the
    // square's; this shift puts the plate in the middle of the screen.
    panel_ = add(ui::group({.x = screenCentre().x - .075 * side_, .y = screenCentre().y - .075 * side_}));
    consumeTouches(*panel_);
    addParts();
    addMarkers();
    ui::from(scope_, *backdrop_, {.alpha = 0, .ms = slideMs});
    ui::from(scope_, *panel_, {.y = belowScreen(), .alpha = 0, .ms = slideMs});
}

// The picture is blurred because it has few pixels and is drawn large.
void ColorPicker::addBackdrop() {
    const ui::Area screen = ui::screen();
    // Captured before the picker's own parts are added, so they are not in the picture.
    backdrop_ = ui::capture({screen.left, screen.top, screen.width, screen.height}, .25);
    backdrop_->fill(ui::Rgba{.4, .4, .4});
    const auto cover = add(screenCover("TRANSPARENT"));  // stops touches at once, while the rest fades in
    add(backdrop_);
    cover->onTouch([](const ui::Touch&) { return true; });
    cover->onTap([this](const ui::Tap&) {
        doGoBack();
        return true;
    });
}

void ColorPicker::addParts() {
    panel_->add(ui::box({.at = {.075 * side_, .075 * side_},
                         .size = {1.75 * side_, 1.65 * side_},
                         .corner = side_ / 5,
                         .fill = gray,
                         .line = {"BLACK", .6},
                         .lineWidth = .04 * side_}));
    square_ = addBox({}, {1, 1}, white);
    square_->name = "COLOR_SQUARE";
    // Multiplying by a grey of 1 - darkness equals mixing that far towards black, so the square
    // shows what `Marks::color` computes.
    const ui::NodeRef shade = addBox({}, {1, 1}, ui::Linear{white, black});
    shade->blend(ui::Blend::Multiply);
    shade->overlapsOnPurpose = true;
    onDrag(*square_, [](Marks& marks, ui::Point at) {
        marks.saturation = at.x;
        marks.darkness = at.y;
    });

    const auto hues = panel_->add(ui::group());
    hues->name = "HUE_BAR";
    for (int i = 0; i < 6; ++i) {
        const double lap = i < 5 ? 1 / side_ : 0;  // reaches under the next strip, or a seam would show
        hues->add(addBox({barCentre, (i - 2.5) / 6 + lap / 2}, {barWidth, 1. / 6 + lap},
                         ui::Linear{hueBar[i], hueBar[i + 1]}));
    }
    onDrag(*hues, [](Marks& marks, ui::Point at) { marks.hue = at.y; });

    alphaBar_ = addBox({0, barCentre}, {1, barWidth}, white);
    alphaBar_->name = "ALPHA_BAR";
    onDrag(*alphaBar_, [](Marks& marks, ui::Point at) { marks.alpha = at.x; });

    preview_ = panel_->add(ui::box({.at = {barCentre * side_, barCentre * side_},
                                    .size = {side_ / 6, side_ / 6},
                                    .corner = side_ / 12}));
}

void ColorPicker::addMarkers() {
    squareMarker_ =
        panel_->add(ui::box({.size = {side_ / 15, side_ / 15}, .corner = side_ / 30, .fill = "TRANSPARENT"}));
    squareMarker_->line(gray, side_ / 80);
    hueMarker_ = addBox({barCentre, 0}, {.16, .03}, {"WHITE", .5});
    alphaMarker_ = addBox({0, barCentre}, {.03, .16}, {"WHITE", .5});
    for (const ui::NodeRef& marker : {hueMarker_, alphaMarker_}) marker->line(white, side_ / 80);
}

// Gives places as parts of the square's side.
ui::NodeRef ColorPicker::addBox(ui::Point centre, ui::Size size, ui::Paint fill) {
    return panel_->add(ui::box({.at = {centre.x * side_, centre.y * side_},
                                .size = {size.w * side_, size.h * side_},
                                .fill = fill}));
}

void ColorPicker::onDrag(ui::Node& part, std::function<void(Marks&, ui::Point)> move) {
    part.onTouch([this, &part, move](const ui::Touch& touch) {
        if (!touch.beganHere) return true;
        if (touch.phase == ui::Phase::Began) part.takeFocus();
        // Measured in the panel, whose origin is the square's centre, and not in the touched part:
        // x = side_ / 4 gives .75. Clamping lets a finger slide past the edge and hold the end
        // value.
        const ui::Point at = panel_->fromStage({touch.x, touch.y});
        move(marks_, {std::clamp(at.x / side_ + .5, 0., 1.), std::clamp(at.y / side_ + .5, 0., 1.)});
        setMarks(marks_);
        return true;
    });
}

void ColorPicker::setMarks(const Marks& marks) {
    marks_ = marks;
    square_->fill(ui::Linear{white, marks.pureHue(), 0});
    alphaBar_->fill(ui::Linear{marks.color(0), marks.color(1), 0});
    preview_->fill(marks.color(marks.alpha));

    // The margin of a bar's marker is half its .03 thickness: at hue 0 it stands at -.485 of the
    // side, not -.5, and stays inside the bar.
    const auto along = [this](double part, double margin) {
        return (std::clamp(part, margin, 1 - margin) - .5) * side_;
    };
    squareMarker_->set(ui::Prop::X, along(marks.saturation, 0));
    squareMarker_->set(ui::Prop::Y, along(marks.darkness, 0));
    hueMarker_->set(ui::Prop::Y, along(marks.hue, .015));
    alphaMarker_->set(ui::Prop::X, along(marks.alpha, .015));
}

void ColorPicker::doGoBack() {
    // Further taps during the slide end here, so the listener is called at most once. `show` reads
    // the flag too, to pass over a picker that is leaving.
    if (std::exchange(isClosing, true)) return;
    ui::to(scope_, *backdrop_, {.alpha = 0, .ms = slideMs});
    ui::to(scope_, *panel_, {.y = belowScreen(), .alpha = 0, .ms = slideMs, .done = [this] { remove(); }});
    if (listener_) listener_(marks_.color(marks_.alpha));
}

}  // namespace

void utilsColorPicker::show(Scope& owner, std::function<void(ui::Rgba)> listener, ui::Rgba color) {
    // Keeps the largest channel at 1 or less, so that `Marks::of` cannot give a darkness below 0.
    for (double* part : {&color.r, &color.g, &color.b, &color.a}) *part = std::clamp(*part, 0., 1.);
    for (const ui::NodeRef& window : ui::layer(ui::Layer::Popup).children())
        if (auto* open = dynamic_cast<ColorPicker*>(window.get()); open && !open->isClosing)
            return open->setMarks(Marks::of(color));
    nav().popup<ColorPicker>(owner, {std::move(listener)})->setMarks(Marks::of(color));
}

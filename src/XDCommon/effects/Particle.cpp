/*
 * Moves one picture by its type's numbers. The constructor draws the random start values once,
 * places the particle and fixes its first velocity; after that, `advance` ages it and changes
 * velocity, then position, then looks. Alpha, scale, colour and spin are worked out anew from the
 * age, while velocity and position build up from call to call.
 */
#include "XDCommon/effects/Particle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Random.h"
#include "platform/screen.h"

namespace toolkit {

namespace {

constexpr double gravity = 980, smallestScale = .001, degree = std::numbers::pi / 180;

double draw(ParticleType::Varied value) {
    return value.least + value.extra * Random::fraction();
}

// Screen y grows downwards, hence the minus: {0, -1} gives 0 degrees and {1, 0} gives 90.
double directionOf(ui::Point way) {
    return std::atan2(way.x, -way.y) / degree;
}

ui::Point offsetAtBirth(const ParticleType& type, const Particle::Source& source) {
    const double radius = type.radius * source.scale;
    switch (type.emission) {
        // Lies across the emitter's direction: for one that points down, with a radius of 240 at
        // scale 1, it runs level from -240 to 240.
        case ParticleType::Line:
            return Particle::stepFrom({}, source.rotation + 90, draw({-radius, 2 * radius}));
        case ParticleType::Circle:
            return Particle::stepFrom({}, draw({0, 360}), radius);
        // The square root spreads the starts evenly over the area; without it they would crowd at
        // the centre.
        case ParticleType::Disc:
            return Particle::stepFrom({}, draw({0, 360}), radius * std::sqrt(Random::fraction()));
        default:
            return {};
    }
}

// Dark edges make the ring stand out from every colour of a face.
ui::NodeRef ringPicture(ui::Size size, ui::Rgba color) {
    return ui::drawing({.size = size, .paint = [size, color](ui::Pen& pen) {
                            const double edged = size.w / 15, across = size.w - edged;
                            const ui::Rgba dark{.3 * color.r, .3 * color.g, .3 * color.b};
                            for (const auto& [line, width] : {std::pair{dark, edged}, {color, .6 * edged}})
                                pen.box({.at = {size.w / 2, size.h / 2},
                                         .size = {across, across},
                                         .corner = across / 2,
                                         .fill = ui::Rgba{0, 0, 0, 0},
                                         .line = line,
                                         .lineWidth = width});
                        }});
}

ui::Paint glow(ui::Rgba color, double brighter) {
    for (double* channel : {&color.r, &color.g, &color.b}) *channel = std::clamp(*channel + brighter, 0., 1.);
    return ui::Radial{color, {color.r, color.g, color.b, 0}};
}

}  // namespace

Particle::Particle(const ParticleType& type, const Source& source, ui::Rgba color)
    : type_(type),
      emitterScale_(source.scale),
      startAlpha_(draw(type.alpha.start)),
      startScale_(draw(type.scale.start)),
      startRotation_(draw(type.rotation) + (type.turnsWithEmitter ? source.rotation : 0)),
      color_(color) {
    // Without this cap, a rise of 2 a second over 500 ms would take a start of .25 to 1.25, and
    // the fade would set out from there.
    type_.alpha.max = 1;
    const ui::Point offset = offsetAtBirth(type, source);
    set(ui::Prop::X, source.at.x + offset.x);
    set(ui::Prop::Y, source.at.y + offset.y);

    double direction = source.rotation;
    // Heading outward replaces the drawn rotation; a negative speed then moves the particle back
    // towards the centre.
    if (type.heading == ParticleType::Outward) startRotation_ = direction = directionOf(offset);
    velocity_ =
        stepFrom({}, direction + draw({-type.spread / 2, type.spread}), draw(type.speed) * source.scale);

    picture_ = add(type.picture == ParticleType::Ring
                       ? ringPicture(type.size, color)
                       : ui::box({.at = {0, 0, type.pivot}, .size = type.size, .fill = glow(color, 0)}));
    blend(type.blend);
    // Sets rotation, alpha and scale before the first frame; no time passes, so nothing moves.
    advance(0);
}

bool Particle::advance(double ms) {
    age_ += ms;
    // The exponential makes the result independent of the frame length: at -1, a second leaves
    // about 37% of the speed, however it is divided.
    const double seconds = ms / 1000, kept = std::exp(type_.speedChange * seconds);
    velocity_ = {velocity_.x * kept, velocity_.y * kept + gravity * type_.weight * seconds};
    set(ui::Prop::X, at().x + velocity_.x * seconds);
    set(ui::Prop::Y, at().y + velocity_.y * seconds);
    set(ui::Prop::Rotation, type_.heading == ParticleType::Aimed ? directionOf(velocity_)
                                                                 : startRotation_ + type_.spin * age_ / 1000);

    const double alpha = type_.alpha.at(age_, startAlpha_), scale = type_.scale.at(age_, startScale_);
    set(ui::Prop::Alpha, std::max(0., alpha));
    for (const ui::Prop side : {ui::Prop::XScale, ui::Prop::YScale}) set(side, scale * emitterScale_);
    if (type_.colorChange != 0) picture_->fill(glow(color_, type_.colorChange / 255 * age_ / 1000));

    // Some types start at alpha 0 and rise, so being invisible counts as the end only after the
    // delay.
    const bool hasFaded = alpha <= 0 && age_ > type_.alpha.delay;
    return age_ < type_.life && !hasFaded && scale >= smallestScale &&
           (type_.isKeptOffScreen || !isOffScreen());
}

// Changes the velocity alone; the next `advance` turns it into movement. A weight of .3 over 10 ms
// adds 2.94 units a second.
void Particle::pull(ui::Point towards, double weight, double ms) {
    const ui::Point way{towards.x - at().x, towards.y - at().y};
    velocity_ = stepFrom(velocity_, directionOf(way), gravity * weight * ms / 1000);
}

ui::Point Particle::stepFrom(ui::Point from, double degrees, double length) {
    return {from.x + length * std::sin(degrees * degree), from.y - length * std::cos(degrees * degree)};
}

bool Particle::isOffScreen() const {
    const ui::Area screen = ui::screen();
    const ui::Rect own = stageBounds();
    // Wholly past an edge: a picture that still touches the screen counts as on it.
    return own.x + own.w < screen.left || own.x > screen.left + screen.width || own.y + own.h < screen.top ||
           own.y > screen.top + screen.height;
}

}  // namespace toolkit

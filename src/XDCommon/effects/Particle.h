/*
 * Keeps a particle's place in the node's own X and Y and the rest of its state in fields, which
 * `advance` brings forward and `pull` nudges.
 */
#pragma once

#include "XDCommon/effects/ParticleType.h"
#include "platform/shapes.h"

namespace toolkit {

// One particle that moves over the screen.
class Particle final : public ui::Group {
public:
    struct Source {
        ui::Point at{};
        double rotation = 0, scale = 1;
    };
    Particle(const ParticleType&, const Source&, ui::Rgba color);

    bool advance(double ms);  // false: its life is over
    void pull(ui::Point towards, double weight, double ms);

    const ParticleType& type() const { return type_; }
    ui::Point at() const { return {get(ui::Prop::X), get(ui::Prop::Y)}; }

    static ui::Point stepFrom(ui::Point, double degrees, double length);

private:
    bool isOffScreen() const;

    // A copy, as the constructor puts its own cap on alpha.
    ParticleType type_;
    // The age is in milliseconds; the start values stay as drawn.
    double emitterScale_, startAlpha_, startScale_, startRotation_, age_ = 0;
    ui::Point velocity_;
    ui::Rgba color_;
    ui::NodeRef picture_;
};

}  // namespace toolkit

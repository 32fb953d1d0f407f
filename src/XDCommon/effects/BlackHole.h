#pragma once

#include "XDCommon/effects/Particle.h"

// An invisible point that draws in the particles around it for three seconds.
class BlackHole final : public ui::Group {
public:
    explicit BlackHole(ui::Point);

    void attract(toolkit::Particle&, double ms) const;

private:
    ui::Point centre_;
};

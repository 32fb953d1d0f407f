#pragma once

#include "XDCommon/effects/Particle.h"

// Unseen among the emitters, it draws in the particles that feel it. It lasts three seconds.
class BlackHole final : public ui::Group {
public:
    explicit BlackHole(ui::Point);

    void attract(toolkit::Particle&, double ms) const;

private:
    ui::Point centre_;
};

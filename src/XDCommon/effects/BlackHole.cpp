/*
 * Gives nearby particles a push towards its centre, equally strong at any distance up to the
 * radius. It keeps no list: emitters beside it in the tree hand it their particles.
 */
#include "XDCommon/effects/BlackHole.h"

#include <cmath>

#include "data/signals.h"

using toolkit::Particle;

namespace {

constexpr double lifeMs = 3000, radius = 50, strength = .3;

}  // namespace

BlackHole::BlackHole(ui::Point centre) : centre_(centre) {
    scope_.after(lifeMs, [this] { remove(); });
    databaseClosing.connect(scope_, [this] { remove(); });
}

void BlackHole::attract(Particle& particle, double ms) const {
    const double distance = std::hypot(particle.at().x - centre_.x, particle.at().y - centre_.y);
    if (particle.type().feelsBlackHoles && distance <= radius) particle.pull(centre_, strength, ms);
}

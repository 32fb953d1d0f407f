/*
 * Evaluates a curve from the age alone, capping the rise before the fall is taken off.
 */
#include "XDCommon/effects/ParticleType.h"

#include <algorithm>

using toolkit::ParticleType;

double ParticleType::Curve::at(double ms, double drawnStart) const {
    const double rising = out == 0 ? ms : std::min(ms, delay);
    return std::min(max, drawnStart + in * rising / 1000) + out * (ms - rising) / 1000;
}

/*
 * Turns effect names into emitters: the `do` functions pick types from the factory and give them a
 * place, a direction, a scale and streams of rate, duration and colour. Endless effects pass
 * through `ownedBy`, which ties them to a scope; the others run out of particles and leave by
 * themselves. Callers get weak handles, so an effect that is over shows as a failed lock.
 */
#include "XDCommon/effects/ParticleWrapper.h"

#include <algorithm>

#include "XDCommon/effects/ParticleFactory.h"
#include "app/look/covers.h"
#include "app/phone.h"
#include "base/Random.h"
#include "platform/screen.h"

using toolkit::Emitter;
using toolkit::Particle;

namespace ParticleWrapper {

namespace {

using namespace ParticleFactory;

constexpr double up = 0, down = 180, atOnce = Emitter::atOnce, forever = Emitter::forever;

Effect start(Particle::Source source, std::vector<Emitter::Stream> streams) {
    return Emitter::start({source, std::move(streams)});
}

Effect ownedBy(Scope& owner, const Effect& effect) {
    // A shared_ptr calls its deleter even when it holds null, so letting go of it stops the
    // emitter. The deleter's copy of the effect is weak and does not keep the emitter alive.
    owner.keep(std::shared_ptr<void>(nullptr, [effect](void*) { stopEmitter(effect); }));
    return effect;
}

ui::Rgba lighter(ui::Rgba color, int of255) {
    for (double* channel : {&color.r, &color.g, &color.b}) *channel = std::min(1., *channel + of255 / 255.);
    return color;
}

}  // namespace

Effect doRing(Scope& owner, ui::Point at, ui::Rgba color) {
    return ownedBy(owner, start({at, up, .15}, {{Ring, 2, forever, color}}));
}

Effect doThumper(Scope& owner, ui::Point at, ui::Rgba color) {
    return ownedBy(owner, start({at, up, .5}, {{Thumper, 1.33, forever, color}}));
}

Effect doBeams(Scope& owner, ui::Point at, ui::Rgba color, double scale) {
    return ownedBy(owner, start({at, up, scale}, {{Beam, 3, forever, color}}));
}

// Starts at y 0 facing down, so the line on which the flakes begin lies level.
Effect doSnow(Scope& owner) {
    return ownedBy(owner, start({{screenCentre().x, 0}, down},
                                {{Snow, isHd() ? 15. : 10, forever}, {SnowSmoke, isHd() ? 2. : 1, forever}}));
}

Effect doSingleRing(ui::Point at, ui::Rgba color) {
    // In HD, 6 a second for 500 ms makes 3 rings; otherwise 10 a second for 100 ms makes 1.
    return start({at, up, .15}, {{SingleRing, isHd() ? 6. : 10, isHd() ? 500. : 100, color}});
}

Effect doExplosion(ui::Point at, ui::Rgba color) {
    // Called once for each channel, so the smoke gets a random light tint with channels from .5 to
    // 1.
    const auto pale = [] { return .5 + Random::fraction() / 2; };
    return start({at, down},
                 {{StarsAndSmoke, 3, atOnce, {pale(), pale(), pale()}}, {Explosion, 25, atOnce, color}});
}

Effect doExplosion2(ui::Point at, ui::Rgba color) {
    return start({at, down}, {{Explosion2, 1, atOnce, color}});
}

Effect doSplat(ui::Point at, ui::Rgba color) {
    return start({at, 360 * Random::fraction(), .2},
                 {{BigSplat, 1, atOnce, color}, {LittleSplat, 5, atOnce, lighter(color, 10)}});
}

Effect doCircleComet(ui::Point at, ui::Rgba color) {
    return start({at}, {{CircleComet, 1, atOnce, color}});
}

Effect doBlackHole(ui::Point at, ui::Rgba color) {
    // 100 a second for 10 ms comes to a single hexagon.
    return start({at}, {{HexagonShrink, 100, 10, color}});
}

Effect doPath(ui::Point at, std::vector<Emitter::Segment> path) {
    return Emitter::start({.source = {at}, .streams = {{FairyDust, 20, 2000}}, .path = std::move(path)});
}

Effect doUpDust(ui::Point at) {
    return start({at}, {{FairyDust2, 15, 2000}});
}

Effect doBlisterPop(ui::Point at, ui::Rgba color) {
    return start({at, down, .4}, {{BlisterPop, 1, atOnce, color}});
}

Effect doBlisters(ui::Point at, ui::Rgba color) {
    // Eight blisters in two seconds, each followed by a lighter pop where it ended. The colour is
    // captured by value because the callback outlives this call.
    return Emitter::start(
        {.source = {at, up, .4},
         .streams = {{Blister, 4, 2000, color}},
         .onParticleGone = [color](ui::Point end) { doBlisterPop(end, lighter(color, 128)); }});
}

void updateEmitterPosition(const Effect& effect, ui::Point at) {
    if (const auto emitter = effect.lock()) emitter->moveTo(at);
}

void stopEmitter(const Effect& effect) {
    if (const auto emitter = effect.lock()) emitter->stop();
}

void deleteEmitter(const Effect& effect) {
    if (const auto emitter = effect.lock()) emitter->remove();
}

std::weak_ptr<BlackHole> createBlackHole(ui::Point at) {
    // Must share a layer with the emitters, as these look for black holes among their siblings.
    return ui::layer(ui::Layer::Toast).add(std::make_shared<BlackHole>(at));
}

void deleteBlackHole(const std::weak_ptr<BlackHole>& hole) {
    if (const auto present = hole.lock()) present->remove();
}

}  // namespace ParticleWrapper

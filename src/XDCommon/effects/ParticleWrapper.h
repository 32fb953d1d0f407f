#pragma once

#include "XDCommon/effects/BlackHole.h"
#include "XDCommon/effects/Emitter.h"

// Ready-made effects, each at a point of the screen:
//
//     rings_ = ParticleWrapper::doRing(scope_, toStage({}), {0, 1, 0});
//     ParticleWrapper::stopEmitter(rings_);
//
// All of them end when the app is suspended.
namespace ParticleWrapper {

using Effect = std::weak_ptr<toolkit::Emitter>;

// These go on until they are stopped or their owner ends.
Effect doRing(Scope& owner, ui::Point, ui::Rgba);
Effect doThumper(Scope& owner, ui::Point, ui::Rgba);
Effect doBeams(Scope& owner, ui::Point, ui::Rgba, double scale);
Effect doSnow(Scope& owner);

// These end by themselves.
Effect doSingleRing(ui::Point, ui::Rgba);
Effect doExplosion(ui::Point, ui::Rgba);
Effect doExplosion2(ui::Point, ui::Rgba);
Effect doSplat(ui::Point, ui::Rgba);
Effect doCircleComet(ui::Point, ui::Rgba);
Effect doBlackHole(ui::Point, ui::Rgba);  // for `createBlackHole` to draw in
Effect doPath(ui::Point, std::vector<toolkit::Emitter::Segment>);
Effect doUpDust(ui::Point);
Effect doBlisterPop(ui::Point, ui::Rgba);
Effect doBlisters(ui::Point, ui::Rgba);

// These do nothing if the effect is over.
void updateEmitterPosition(const Effect&, ui::Point);
void stopEmitter(const Effect&);    // its particles fade
void deleteEmitter(const Effect&);  // they vanish

std::weak_ptr<BlackHole> createBlackHole(ui::Point);
void deleteBlackHole(const std::weak_ptr<BlackHole>&);

}  // namespace ParticleWrapper

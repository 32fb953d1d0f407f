#pragma once

#include "XDCommon/effects/ParticleType.h"

// Ready-made kinds of particles. Alpha and scale are written {{start, its extra}, in, out, delay, max}.
namespace ParticleFactory {

// Rings are painted over what is beneath: as added light they would not show on white paper.
// clang-format off
inline constexpr toolkit::ParticleType
    Ring          {.picture = toolkit::ParticleType::Ring, .life = 2000, .alpha = {{1}, 0, -.5, 300},
                   .scale = {{.1, .1}, 2}, .blend = ui::Blend::Normal},
    SingleRing    {.picture = toolkit::ParticleType::Ring, .alpha = {{1}, 0, -1}, .scale = {{.1, .1}, 2},
                   .blend = ui::Blend::Normal},
    Arrows        {.size = {32, 32}, .life = 3000, .speed = {100}, .alpha = {{0}, .5, -.75, 1500},
                   .heading = toolkit::ParticleType::Aimed, .turnsWithEmitter = true, .blend = ui::Blend::Normal},
    StarsAndSmoke {.life = 4000, .speed = {10, 10}, .spread = 360, .weight = .01,
                   .alpha = {{0, .25}, 2, -.75, 500}, .scale = {{.45, .15}, .1}, .rotation = {0, 360},
                   .colorChange = -100},
    Explosion     {.size = {64, 64}, .life = 4000, .speed = {65, 65}, .speedChange = -1, .spread = 330,
                   .alpha = {{0, .25}, 2, -.85, 500}, .scale = {{.01, .2}, .5}, .rotation = {0, 360},
                   .heading = toolkit::ParticleType::Aimed, .colorChange = -100},
    Explosion2    {.life = 2000, .alpha = {{1}, 0, -1, .5}, .scale = {{.05}, 3}, .rotation = {0, 360},
                   .emission = toolkit::ParticleType::Disc, .radius = 75, .blend = ui::Blend::Normal},
    BigSplat      {.life = 2000, .weight = .001, .alpha = {{.85}, 0, -1, 1000},
                   .scale = {{.1}, 10, 0, 0, 2.5}, .rotation = {0, 360}, .blend = ui::Blend::Normal,
                   .colorChange = -30, .isKeptOffScreen = true},
    LittleSplat   {.life = 2000, .speed = {-300}, .speedChange = -7, .spread = 1, .weight = .01,
                   .alpha = {{.85}, 0, -1, 1000}, .scale = {{.1, 2}, 10, 0, 0, 1.5}, .rotation = {0, 360},
                   .heading = toolkit::ParticleType::Outward, .turnsWithEmitter = true,
                   .emission = toolkit::ParticleType::Circle, .radius = 50, .blend = ui::Blend::Normal,
                   .colorChange = -30, .isKeptOffScreen = true},
    Thumper       {.size = {71, 71}, .life = 1800, .alpha = {{1}, 0, -.5}, .scale = {{.1, .1}, 2}},
    CircleComet   {.life = 60000, .rotation = {0, 180}, .spin = -50},
    Beam          {.size = {128, 32}, .pivot = ui::Left, .life = 2000, .alpha = {{0}, 1, -1, 1000},
                   .scale = {{.75, 1.25}}, .rotation = {0, 360}, .spin = 10, .turnsWithEmitter = true},
    HexagonShrink {.size = {71, 82}, .life = 2000, .alpha = {{1}, 0, -.5, 1}, .scale = {{.5}, 1, -.5, 1},
                   .rotation = {0, 30}, .spin = 180, .feelsBlackHoles = true},
    FairyDust     {.size = {64, 64}, .alpha = {{1}, 0, -1}, .scale = {{.5}}, .rotation = {0, 360},
                   .spin = 90},
    FairyDust2    {.size = {64, 64}, .life = 4000, .speed = {50, 25}, .spread = 45, .weight = -.1,
                   .alpha = {{1, .25}, 2, -1, 1000}, .scale = {{.24, .25}}, .rotation = {0, 360}, .spin = 90},
    Blister       {.size = {40, 40}, .alpha = {{1}, 0, -.5, 500}, .scale = {{.1}, .9},
                   .emission = toolkit::ParticleType::Circle, .radius = 25, .colorChange = -30},
    BlisterPop    {.size = {40, 40}, .alpha = {{.5}, 0, -1, 500}, .scale = {{1, .2}, .7, -1, 500},
                   .rotation = {0, 360}, .turnsWithEmitter = true, .colorChange = -30},
    Snow          {.size = {64, 64}, .life = 4000, .speed = {75, 100}, .spread = 45, .weight = .02,
                   .alpha = {{0}, 2, -1, 3000}, .scale = {{.25, 1}, .25}, .spin = 30,
                   .emission = toolkit::ParticleType::Line, .radius = 240},
    SnowSmoke     {.size = {256, 256}, .life = 4000, .weight = .02, .alpha = {{0}, .2, -.5, 2000},
                   .scale = {{1, 1.5}}, .rotation = {0, 360}, .spin = 10, .turnsWithEmitter = true,
                   .emission = toolkit::ParticleType::Line, .radius = 100, .blend = ui::Blend::Normal,
                   .isKeptOffScreen = true};
// clang-format on

}  // namespace ParticleFactory

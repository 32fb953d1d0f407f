/*
 * Particle effects run here in simulated time, and the tests count their particles, read positions
 * and alpha, and look at when the loop next has work. An effect is a weak handle to an emitter,
 * whose children are the particles; it expires when the emitter is gone. Rings go on until they
 * are stopped, deleted, suspended or lose their owner, while other effects run out by themselves.
 * What matters throughout is that nothing stays on the screen and no frames are asked for once an
 * effect is over.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "XDCommon/effects/ParticleFactory.h"
#include "XDCommon/effects/ParticleWrapper.h"
#include "base/Loop.h"
#include "base/time/Clock.h"
#include "support/OnScreen.h"

using toolkit::Emitter;
using toolkit::Particle;
using namespace ParticleWrapper;
using testing::IsEmpty, testing::Test;

namespace {

constexpr ui::Point middle{160, 240};
constexpr ui::Rgba green{0, 1, 0};

struct Particles : Test, OnScreen {
    Particles() : OnScreen({.scale = .5}) { advance(5000); }  // few pixels: these tests paint many frames

    // Its particles, the oldest first.
    static std::vector<Ptr<Particle>> of(const Effect& effect) {
        std::vector<Ptr<Particle>> found;
        // An expired effect gives an empty list instead of a failure; children that aren't
        // particles are skipped.
        if (const auto emitter = effect.lock())
            for (const ui::NodeRef& child : emitter->children())
                if (const auto particle = std::dynamic_pointer_cast<Particle>(child))
                    found.push_back(particle);
        return found;
    }
    // Milliseconds until the loop's next due work. A large value shows that nothing is asking for
    // frames.
    static double msUntilWork() { return loop().next() - Clock::ms(); }

    Scope owner;
};

TEST_F(Particles, RingsGrowAndFadeAroundTheirPointAndKeepComing) {
    const Effect rings = doRing(owner, middle, green);
    advance(250);
    ASSERT_EQ(of(rings).size(), 1);
    EXPECT_EQ(of(rings)[0]->get(ui::Prop::Alpha), 1);

    advance(1730);
    ASSERT_EQ(of(rings).size(), 4);
    const ui::Rect oldest = of(rings)[0]->stageBounds();
    EXPECT_NEAR(oldest.w, 79, 2);
    EXPECT_NEAR(oldest.x + oldest.w / 2, middle.x, .01);
    EXPECT_NEAR(oldest.y + oldest.h / 2, middle.y, .01);
    EXPECT_NEAR(of(rings)[0]->get(ui::Prop::Alpha), .16, .02);

    // Still four rings after 12,250 ms, as after 1980: old ones must go as fast as new ones come.
    advance(10'270);
    EXPECT_EQ(of(rings).size(), 4);
    tapAt(middle);
    // The tap lands in the middle of the rings and must still reach what lies beneath, so rings
    // may not take touches.
    EXPECT_GT(gotThrough, 0);
}

TEST_F(Particles, StoppedRingsFadeWhereTheyAreAndThenNoFrameIsAskedFor) {
    const Effect rings = doRing(owner, middle, green);
    advance(700);
    // Only rings born after this call start at the new point. The two already there keep their
    // place; the third, born later, has x 20.
    updateEmitterPosition(rings, {20, 30});
    advance(500);
    stopEmitter(rings);
    advance(700);
    ASSERT_EQ(of(rings).size(), 3);
    EXPECT_EQ(of(rings)[1]->at().x, middle.x);
    EXPECT_EQ(of(rings)[2]->at().x, 20);

    // The emitter outlives stopEmitter() until its last ring has faded. By 1900 ms after the stop
    // it must be gone, and the loop idle with it.
    advance(1200);
    EXPECT_TRUE(rings.expired());
    EXPECT_GT(msUntilWork(), 1000);
}

TEST_F(Particles, NoFrameIsAskedForBetweenTwoParticles) {
    const Effect slow = Emitter::start({{middle}, {{ParticleFactory::SingleRing, .25, Emitter::forever}}});
    advance(1100);
    // A rate of .25 a second means one particle every 4000 ms; 1100 have passed, so the loop
    // should sleep for the other 2900.
    EXPECT_NEAR(msUntilWork(), 2900, 20);
    advance(3000);
    EXPECT_EQ(of(slow).size(), 1);
}

TEST_F(Particles, RingsEndWithTheirOwnerAlsoBeforeTheFirstOne) {
    // -1 stands for no waiting at all: the owner is cleared before the loop has run once.
    for (const double ms : {-1, 600}) {
        const Effect rings = doRing(owner, middle, green);
        if (ms > 0) advance(ms);
        owner.clear();
        advance(2000);
        EXPECT_TRUE(rings.expired()) << ms;
    }
}

TEST_F(Particles, ASuspendEndsAllAndAnOldEffectNeverMeansANewOne) {
    const Effect before = doRing(owner, middle, green);
    createBlackHole(middle);
    advance(600);
    suspend();
    // The rings and the black hole both live in this layer, so one check covers the two.
    EXPECT_THAT(ui::layer(ui::Layer::Toast).children(), IsEmpty());

    // Started while still suspended, this effect must survive the resume and run as usual.
    const Effect after = doRing(owner, middle, green);
    resume();
    // The old handle has expired, so neither call may touch the new rings: three of them after
    // 1200 ms, as many as an undisturbed effect has.
    stopEmitter(before);
    deleteEmitter(before);
    advance(1200);
    EXPECT_EQ(of(after).size(), 3);
    deleteEmitter(after);
    // The node that holds the effects must go together with the last of them.
    EXPECT_FALSE(find("#PARTICLES"));
}

TEST_F(Particles, EffectsThatRunOutSendTheirParticlesAndLeaveNothing) {
    struct Case {
        Effect effect;
        std::size_t after400ms;
    };
    // All start at the same moment, so one advance() serves every count. The comet has to stay
    // last, because the entry at the end is the one deleted by hand below.
    const Case cases[] = {{doExplosion(middle, green), 28},
                          {doExplosion2(middle, green), 1},
                          {doSplat(middle, green), 6},
                          {doBlackHole(middle, green), 1},
                          {doUpDust(middle), 7},
                          {doBlisters(middle, green), 2},
                          {doPath(middle, {{50, 90}}), 9},
                          {doCircleComet(middle, green), 1}};
    advance(420);
    for (const Case& c : cases) EXPECT_EQ(of(c.effect).size(), c.after400ms) << &c - cases;
    deleteEmitter(std::end(cases)[-1].effect);  // it lasts a minute
    advance(6000);
    EXPECT_FALSE(find("#PARTICLES"));
    EXPECT_GT(msUntilWork(), 1000);
}

TEST_F(Particles, ABlisterEndsInAPop) {
    const Effect blisters = doBlisters(middle, green);
    advance(100);
    const ui::Point first = of(blisters).at(0)->at();
    advance(1000);
    // By now the first blister has burst, and the layer's first child should be the emitter of its
    // pop, not the one that sends blisters.
    const auto pop = std::dynamic_pointer_cast<Emitter>(ui::layer(ui::Layer::Toast).children().front());
    ASSERT_NE(pop, blisters.lock());
    // Only x is compared: a blister may change its height before it pops, but not drift sideways.
    EXPECT_EQ(of(pop).at(0)->at().x, first.x);
}

TEST_F(Particles, DustStartsAlongItsWholePath) {
    // Each leg is a length and an angle: 100 at 90 degrees runs right from (100, 100) to (200,
    // 100), then 100 at 180 runs down. The first leg therefore has y 100 throughout and the second
    // x 200.
    const Effect dust = doPath({100, 100}, {{100, 90}, {100, 180}});
    advance(990);
    int onFirst = 0, onSecond = 0;
    for (const auto& particle : of(dust)) {
        onFirst += std::abs(particle->at().y - 100) < .01;
        onSecond += std::abs(particle->at().x - 200) < .01;
    }
    EXPECT_GT(std::min(onFirst, onSecond), 0);
    // Holds only if each grain lies on exactly one leg; a grain off the path would be missing from
    // the sum, and one on the corner would count twice.
    EXPECT_EQ(onFirst + onSecond, of(dust).size());
}

TEST_F(Particles, ABlackHoleDrawsInOnlyItsOwnKindWithinItsReach) {
    const auto hole = createBlackHole(middle);
    // The hole is at x 160, so near is 40 away and far 60: the reach ends between the two. The
    // comet is as close as near but of another kind, and must not move.
    const Effect near = doBlackHole({200, 240}, green), far = doBlackHole({220, 240}, green),
                 other = doCircleComet({200, 240}, green);
    advance(300);
    EXPECT_LT(of(near).at(0)->at().x, 195);
    EXPECT_EQ(of(far).at(0)->at().x, 220);
    EXPECT_EQ(of(other).at(0)->at().x, 200);
    // Nobody deletes the hole; it has to end by itself within 3100 ms.
    advance(2800);
    EXPECT_TRUE(hole.expired());
}

}  // namespace

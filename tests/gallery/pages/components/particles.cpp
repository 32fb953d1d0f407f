/*
 * Sets off the particle effects and pictures them part way through. One page draws a ring on six
 * different grounds, the other fires a set of bursts at spread-out points and then snow. Effects
 * that take a Scope are tied to a local one, so the pictures have to be taken before the page
 * function returns.
 */
#include "XDCommon/effects/ParticleWrapper.h"
#include "gallery/Sheet.h"

using namespace ParticleWrapper;

namespace {

const Page rings("rings", [](Sheet& sheet) {
    sheet.heading("The rings around a selected arrow, on paper and on each colour of a face");
    Scope owner;
    const ui::Rgba grounds[] = {{0, 0, 0, 0},    {1, .85, .23},   {.93, .25, .23},
                                {.25, .66, .87}, {.17, .16, .17}, {.98, .98, .96}};
    for (int i = 0; i < 6; ++i) {
        // Three columns by two rows: i = 4 gives column 1, row 1, so {160, 182}. A step of 102
        // against boxes of 98 leaves a gap of 4.
        const ui::Point at{58. + 102 * (i % 3), 80. + 102 * (i / 3)};
        sheet.page->add(ui::box({.at = {at.x, at.y}, .size = {98, 98}, .fill = grounds[i]}));
        doRing(owner, at, {0, 1, 0});
    }
    sheet.advance(2350);
    sheet.snap("");
});

const Page particles("particles", [](Sheet& sheet) {
    sheet.page->add(block(320, 480, "BLACK"));
    Scope owner;
    const ui::Rgba orange{1, .5, .1};
    doExplosion({60, 60}, orange);
    doExplosion2({200, 70}, {.2, .4, 1});
    doSplat({60, 180}, {.9, .1, .1});
    doThumper(owner, {160, 180}, orange);
    doSingleRing({260, 180}, orange);
    doCircleComet({60, 290}, orange);
    doBeams(owner, {160, 290}, orange, .3);
    doBlackHole({260, 290}, orange);
    doPath({30, 400}, {{60, 90}, {50, 160}});
    doUpDust({170, 450});
    doBlisters({260, 420}, orange);
    sheet.advance(700);
    sheet.snap("bursts");
    // Clearing the owner and then waiting keeps the bursts out of the snow picture; the same owner
    // is used again for the snow.
    owner.clear();
    sheet.advance(5000);
    doSnow(owner);
    sheet.advance(2500);
    sheet.snap("snow");
});

}  // namespace

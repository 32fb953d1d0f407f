/*
 * Follows a colour blend through simulated time: colorTransition() fills a node again and again,
 * and the node keeps the last colour for the test to read.
 */
#include "XDCommon/effects/utilsColorTransition.h"

#include <gmock/gmock.h>

#include "support/OnScreen.h"

using utilsColorTransition::colorTransition;

namespace {

struct Filled final : ui::Node {
    // Stores the colour and returns true; std::get throws for a paint that is not a plain colour.
    bool filled(const ui::Paint& paint) override { return color = std::get<ui::Rgba>(paint), true; }
    std::optional<ui::Rgba> color;
};

}  // namespace

TEST(ColorTransition, WaitsBlendsAndEndsAtItsColour) {
    OnScreen screen;
    Scope scope;
    const auto object = std::make_shared<Filled>();
    colorTransition(scope, object, {.colorFrom = {0, 1, 0}, .colorTo = {1, 1, 1}, .time = 500, .delay = 200});
    screen.advance(190);
    EXPECT_FALSE(object->color);
    // 450 ms have passed, 250 of the 500 after the delay, so red is halfway.
    screen.advance(260);
    EXPECT_NEAR(object->color.value().r, .5, .04);
    screen.advance(300);
    EXPECT_THAT(*object->color, testing::FieldsAre(1, 1, 1, 1));
}

TEST(ColorTransition, StopsWhenCancelledAndOutlivesItsObject) {
    OnScreen screen;
    Scope scope;
    const auto object = std::make_shared<Filled>();
    Timer fade = colorTransition(scope, object);
    // The test keeps no pointer to this object.
    colorTransition(scope, std::make_shared<Filled>());
    screen.advance(500);
    scope.cancel(fade);
    screen.advance(1000);
    EXPECT_NEAR(object->color.value().g, .5, .02);
}

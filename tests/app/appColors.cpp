/*
 * Checks how colour names become values, what happens to unknown names, and how shot numbers
 * choose their colours. Debug and release runs differ: the first throws on an unknown name, the
 * second goes on with a grey.
 */
#include "app/look/appColors.h"

#include <gmock/gmock.h>

#include "data/enums.h"
#include "support/PlainRun.h"

using testing::FieldsAre;

TEST(AppColors, HaveTheirOwnOpacityOrAGivenOne) {
    struct Case {
        const char* name;
        std::optional<double> alpha;
        ui::Rgba color;
    };
    for (const Case& c :
         {Case{"GRAY_DARK", {}, {.25, .25, .25, 1}}, Case{"TRANSPARENT", {}, {1, 1, 1, 0}},
          Case{"TRANSPARENT", 1, {1, 1, 1, 1}}, Case{"TABLE_BLANK_BORDER", {}, {.5, .25, .125, .6}},
          Case{"CARD_SELECTED", .1, {.75, 1, .75, .1}}, Case{"SPLAINATION_COLOR", {}, {.25, .125, .0625, 1}},
          Case{"shotColor1", {}, {138 / 255., 1, 232 / 255., 1}},
          Case{"shotColor24", {}, {49 / 255., 130 / 255., 189 / 255., 1}}})
        EXPECT_EQ(appColors::getColor(c.name, c.alpha), c.color) << c.name;

    const auto alphaOf = [](const ui::Paint& paint) { return std::get<ui::Rgba>(paint).a; };
    EXPECT_EQ(alphaOf("CARD_SELECTED"), .8);
    EXPECT_EQ(alphaOf({"CARD_SELECTED", .1}), .1);
    // Without a colour there is nothing to see, even if an opacity is given.
    EXPECT_EQ(alphaOf({ui::Color(), .1}), 0);
}

TEST(AppColors, AnUnknownNameStopsOnlyADebugRun) {
    {
        PlainRun release;
        // Names are case-sensitive: GRAY_DARK exists, this one does not. The substitute grey still
        // takes the given opacity.
        EXPECT_THAT(appColors::getColor("gray_dark", .3), FieldsAre(.75, .75, .75, .3));
    }
    PlainRun debug({.debug = true});
    EXPECT_THAT([] { appColors::getColor("MAUVE"); },
                testing::ThrowsMessage<Error>(testing::EndsWith(": MAUVE")));
}

TEST(AppColors, ShotColorsComeInTurn) {
    // The 24 colours repeat in both directions. After 24 comes 1 again, and 0 and -1 count back to
    // 24 and 23, which a plain remainder would not give.
    for (const auto& [number, color] : {std::pair{1, 1}, {24, 24}, {25, 1}, {48, 24}, {0, 24}, {-1, 23}})
        EXPECT_EQ(appColors::lookupShotColor(number), "shotColor" + std::to_string(color)) << number;
}

TEST(AppColors, KnowsEveryColourOfAGroupsBadge) {
    // Needs the debug run, because a release run would hide a missing colour behind the grey.
    PlainRun debug({.debug = true});
    for (const auto color : valuesInOrder<XEnumGroupIconColor>())
        EXPECT_NO_THROW(appColors::getColor(stored(color)));
}

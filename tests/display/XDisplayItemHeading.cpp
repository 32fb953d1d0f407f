/*
 * Checks a heading that opens and closes at a tap, shows help at its icon and can carry an
 * explanation below its title. The tests tap it at fixed points or by its text and compare its
 * selection, height and the opacity of the explanation.
 */
#include "display/rows/XDisplayItemHeading.h"

#include <gmock/gmock.h>

#include "support/OnScreen.h"

TEST(Heading, OpensAndClosesAtATapButNotOnItsIcon) {
    OnScreen screen;
    int changes = 0;
    const auto heading =
        screen.show<XDisplayItemHeading>({.maxWidth = 300,
                                          .title = "Bows",
                                          .iconPath = "icons/warning.png",
                                          .isSelected = false,
                                          .onSelectionChange = [&] { ++changes; },
                                          .tapStringBuilderCallback = [] { return "Help"; }});
    screen.tapAt({200, 14});
    // The tap has selected it already, so this call must not count as a change.
    heading->select();
    EXPECT_TRUE(heading->isSelected());
    EXPECT_EQ(changes, 1);

    screen.advance(500);
    // This point lies on the icon: it brings up the help and must leave the heading open, so that
    // the next tap on the title closes it.
    screen.tapAt({12, 14});
    EXPECT_TRUE(screen.find("Help"));
    screen.advance(500);
    screen.tap("Bows");
    EXPECT_FALSE(heading->isSelected());
    EXPECT_EQ(changes, 2);
}

TEST(Heading, GrowsByItsExplanationWhichFadesInOnce) {
    OnScreen screen;
    const auto heading = screen.show<XDisplayItemHeading>(
        {.maxWidth = 300, .title = "Bows", .iconPath = "icons/warning.png", .isSelected = true});
    // The explanation is the last item and exists even while it has no text.
    const ui::NodeRef explanation = heading->getContainedItems().back();
    EXPECT_EQ(heading->measure().h, 28);

    heading->setSplainationText("Choose one");
    EXPECT_EQ(explanation->get(ui::Prop::Alpha), .1);
    screen.advance(400);
    // The same text again must not restart the fade: the opacity is read without any time passing
    // and has to be 1, not .1.
    heading->setSplainationText("Choose one");
    EXPECT_EQ(explanation->get(ui::Prop::Alpha), 1);
    EXPECT_GT(heading->measure().h, 40);

    heading->setSplainationText();
    screen.tap("Bows");
    EXPECT_EQ(heading->measure().h, 28);
    EXPECT_TRUE(heading->isSelected());
}

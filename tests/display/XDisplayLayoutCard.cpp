/*
 * Checks the selection hooks of a layout card and how it refuses touches while its spinner runs. A
 * small subclass logs the hooks as plus and minus signs.
 */
#include "display/cards/XDisplayLayoutCard.h"

#include <gmock/gmock.h>

#include <cmath>

#include "base/Loop.h"
#include "support/OnScreen.h"

namespace {

struct Card final : XDisplayLayoutCard {
    using XDisplayLayoutCard::XDisplayLayoutCard;
    void render() override {}
    void _assertionsForSelected() override { heard += '+'; }
    void _deassertionsForSelected() override { heard += '-'; }
    std::string heard;
};

struct LayoutCard : testing::Test, OnScreen {
    const Ptr<Card> card = show<Card>({.box = {.maxWidth = 200, .maxHeight = 60}});
};

}  // namespace

TEST_F(LayoutCard, TellsOnlyOfChangesOfItsSelection) {
    card->unselect();
    card->select();
    card->select();
    card->setWarning(true);
    card->unselect();
    EXPECT_EQ(card->heard, "+-");
}

TEST_F(LayoutCard, RefusesTouchesWhileItIsBusy) {
    card->stopSpinner();
    card->startSpinner();
    // Starting twice does not nest: the single stop below must free the card again.
    card->startSpinner();
    tapAt({100, 30});
    EXPECT_THAT(sounds(), testing::ElementsAre(testing::StartsWith("badMove")));
    // The refused touch is swallowed, not handed on to what lies beneath.
    EXPECT_EQ(gotThrough, 0);

    card->stopSpinner();
    tapAt({100, 30});
    advance(1000);
    EXPECT_GT(gotThrough, 0);
    // Nothing may be left scheduled, as a spinner that still turned would be.
    EXPECT_TRUE(std::isinf(loop().next()));
}

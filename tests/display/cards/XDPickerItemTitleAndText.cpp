/*
 * Shows a card of title and text above a plain one in a vertical list, and checks where the second
 * begins.
 */
#include "display/cards/XDPickerItemTitleAndText.h"

#include <gmock/gmock.h>

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "support/Cards.h"
#include "support/OnScreen.h"

TEST(TitleAndTextCard, GrowsWithItsTextAndTheNextCardMakesRoom) {
    OnScreen device;
    const auto remark = std::make_shared<XDPickerItemTitleAndText>(XDPickerItemTitleAndText::Options{
        .card = {300, 20, styles::grayCard}, .title = "Hidden", .text = "one\ntwo\nthree"});
    const auto next = titleCard("next");
    device.show<XDPickerVerticalCards>({.maxWidth = 318, .maxHeight = 300, .pickerList = {remark, next}});
    device.advance(1000);
    const ui::Rect text = device.find("three").value();
    // A height fixed before the text is laid out would leave the next card too high.
    EXPECT_NEAR(next->toStage({}).y, text.y + text.h + 4, 1);
}

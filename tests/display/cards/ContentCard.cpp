/*
 * Checks cards that lay out whatever content they are asked for, inside a vertical list that may
 * hold thousands. A test subclass hands out given content and counts how often it is asked. Cards
 * start at a height of 44 and grow once their content is known, so the tests look at overlaps, at
 * how few cards are asked, and at whether growth above moves what is in view.
 */
#include "display/cards/ContentCard.h"

#include <gmock/gmock.h>

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "support/OnScreen.h"

namespace {

struct SaidCard final : ContentCard {
    SaidCard(CardContent said, int& asked)
        : ContentCard({300, 44, styles::eventCard}), said(std::move(said)), asked(asked) {}
    // The count goes to the fixture through a reference, so all cards of a test add to the same
    // number.
    CardContent content() override { return ++asked, said; }
    void _assertionsForSelected() override { popHint("Once more"); }

    CardContent said;
    int& asked;
};

// Two areas meet when they share more than a hair in both directions. Areas that merely touch,
// such as one ending at 44 and one starting there, do not.
bool meet(const ui::Rect& a, const ui::Rect& b) {
    constexpr double hair = .01;
    return std::min(a.x + a.w, b.x + b.w) - std::max(a.x, b.x) > hair &&
           std::min(a.y + a.h, b.y + b.h) - std::max(a.y, b.y) > hair;
}

struct ContentCards : testing::Test, OnScreen {
    void showCards(int count, auto contentOf) {
        XDPickerItem::List cards;
        // Numbers start at 1 like the positions of itemAt(), so "Card 100" is found at
        // itemAt(100).
        for (int number = 1; number <= count; ++number)
            cards.push_back(std::make_shared<SaidCard>(contentOf(std::to_string(number)), asked));
        list = show<XDPickerVerticalCards>({.maxWidth = 318, .maxHeight = 470, .pickerList = cards});
        advance(600);
    }
    static CardContent tall(const std::string& number) {
        return {.lines = {{"Card " + number}, {.text = "a\nb\nc\nd\ne", .isParagraph = true}}};
    }

    Ptr<XDPicker> list;
    int asked = 0;
};

}  // namespace

TEST_F(ContentCards, NothingLiesOnAnythingElseHoweverMuchItSays) {
    const std::string words = " of the county's open winter championship for all kinds of bow";
    showCards(2, [&](const std::string& n) {
        return CardContent{.heading = {{.text = "Title" + n + words, .fontSize = 16, .lead = "Lead" + n}},
                           .date = "Date" + n,
                           .side = {CardContent::button(n == "1" ? "EDIT" : "DELETE", [] {})},
                           .lines = {{"Line" + n + words},
                                     {.text = "Comment" + n + words + words, .isParagraph = true},
                                     {.text = "Last" + n + words.substr(0, 30),
                                      .fontSize = 9,
                                      .icons = {{n == "1" ? "icons/medal.png" : "icons/clock.png", "Why"}}}},
                           .icons = {{n == "1" ? "icons/lock.png" : "icons/camera.png", "Help"}},
                           .figures = {"Average" + n, "Shots" + n}};
    });
    // Selects the first card, whose hook then adds "Once more" as one more part that must find
    // room.
    tap("Line1");
    advance(100);
    const std::vector<std::string> parts{
        "Lead1",           "Title1",           "Date1",  "#EDIT", "Line1",  "Comment1",  "Last1", "Average1",
        "#icons/lock.png", "#icons/medal.png", "Shots1", "Lead2", "Title2", "Once more", "Date2"};
    for (const std::string& one : parts)
        for (const std::string& other : parts)
            EXPECT_TRUE(one == other || !meet(find(one).value(), find(other).value()))
                << one << ", " << other;
}

TEST_F(ContentCards, GrowAndShrinkWithTheirLinesAndOnlyThoseInViewAreAsked) {
    showCards(5000, tall);
    // Asking all 5000 would make the list slow, so cards out of view must wait for their turn.
    EXPECT_LT(asked, 12);
    auto& first = static_cast<SaidCard&>(*list->itemAt(1));
    EXPECT_GT(first.maxHeight(), 80);
    first.said.lines.pop_back();
    // The card does not notice that its content changed until it is told to ask again. Without the
    // paragraph it goes back to 44.
    first.refresh();
    EXPECT_EQ(first.maxHeight(), 44);
}

TEST_F(ContentCards, ThoseThatGrowAboveLeaveTheOneInPlaceToWhichTheListJumps) {
    showCards(200, tall);
    const auto placeAfterJump = [this] {
        list->jumpToItem(*list->itemAt(100));
        advance(600);
        return find("Card 100").value().y;
    };
    // The first jump comes upon cards that have yet to grow, the second finds those around the
    // target grown already. Both must end at the same place.
    const double whileTheyGrow = placeAfterJump();
    EXPECT_EQ(whileTheyGrow, placeAfterJump());
}

TEST_F(ContentCards, ThoseThatGrowAboveDoNotPushWhatIsBeingRead) {
    showCards(200, tall);
    list->jumpToItem(*list->itemAt(100));
    advance(600);
    const double before = find("Card 99").value().y;
    drag({150, 100}, {150, 300}, 20'000);  // too slow to run on
    advance(600);
    // The card must follow the finger by its 200 and no more. A single card growing from 44 to
    // over 80 above it would otherwise push it at least 36 further.
    EXPECT_NEAR(find("Card 99").value().y, before + 200, 1);
}

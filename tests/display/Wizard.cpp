/*
 * Turns the pages of a small wizard by its arrow buttons and logs each page it has to make. The
 * log shows which pages were reused and which were made anew.
 */
#include "display/panels/Wizard.h"

#include <gmock/gmock.h>

#include "XDCommon/texts/XDText.h"
#include "support/OnScreen.h"

namespace {

struct NumberedPages final : Wizard {
    // The first page is shown from this constructor because a call from the base constructor could
    // not reach the makePage() below. count and made are already initialized by then.
    NumberedPages() : Wizard({.width = 320, .pageTop = 50}) { showPage(0); }
    using Wizard::dropPagesFrom;

    int pageCount() const override { return count; }
    Ptr<XD> makePage(int page) override {
        made.push_back(page);
        return std::make_shared<XDText>(XDText::Options{.text = "Page " + std::to_string(page)});
    }

    int count = 2;
    std::vector<int> made;
};

TEST(Wizard, FollowsANumberOfPagesThatChangesAndMakesOnlyDroppedOnesAgain) {
    OnScreen app;
    const auto wizard = app.page->appendItem(std::make_shared<NumberedPages>());
    const auto turn = [&](const char* arrow, int times) {
        for (int i = 0; i < times; ++i) app.press(arrow);
    };
    // Three presses with two pages: the surplus ones must stop at page 1.
    turn("#ARROW_RIGHT", 3);
    EXPECT_TRUE(app.shows("Page 1") && !app.shows("Page 0"));

    turn("#ARROW_LEFT", 2);
    wizard->count = 4;
    turn("#ARROW_RIGHT", 4);
    EXPECT_TRUE(app.shows("Page 3"));
    turn("#ARROW_LEFT", 3);
    // Pages 2 and 3 are dropped, but with three pages left only 2 is reached again, hence the
    // single extra 2 in the log.
    wizard->dropPagesFrom(2);
    wizard->count = 3;
    turn("#ARROW_RIGHT", 3);
    for (int page = 0; page < 4; ++page) EXPECT_EQ(app.shows("Page " + std::to_string(page)), page == 2);
    EXPECT_THAT(wizard->made, testing::ElementsAre(0, 1, 2, 3, 2));
}

}  // namespace

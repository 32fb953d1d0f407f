/*
 * Checks a list whose items can be included or excluded one by one or all together, and which
 * reports each change. show() builds it from lettered items, and its callback notes each change as
 * a sign and a letter, such as "-B". taken() hands out these notes and empties them, so an
 * expectation sees what came since the last one.
 */
#include "analysis/options/XDisplayIncludeExclude.h"

#include <gmock/gmock.h>

#include "base/tr.h"
#include "support/OnScreen.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

struct IncludeExclude : testing::Test, OnScreen {
    explicit IncludeExclude(const char* language = "en") : OnScreen({.language = language}) {}

    Ptr<XDisplayIncludeExclude> show(int count, bool isFirstIncluded = true) {
        std::vector<XDisplayIncludeExclude::Item> items;
        for (int i = 0; i < count; ++i) {
            const std::string name(1, char('A' + i));
            // Item i starts with 10 * (i + 1) shots, i of them numbered: A has 10 and 0, B has 20
            // and 1. count may be at most 3, the number of ids.
            items.push_back({ids[std::size_t(i)], name, 10 * (i + 1), i, i > 0 || isFirstIncluded});
        }
        const auto heard = [this](const Uuid& item, bool isIncluded) {
            const auto place = std::ranges::find(ids, item) - ids.begin();
            calls.push_back(std::string(isIncluded ? "+" : "-") + char('A' + place));
        };
        // Named in full because the show() above hides the template of the base.
        return OnScreen::show<XDisplayIncludeExclude>({.maxWidth = 300,
                                                       .title = "Bows",
                                                       .iconPath = "btns2/edit/equipConfig.png",
                                                       .items = items,
                                                       .stateChangeCallback = heard});
    }
    std::vector<std::string> taken() { return std::exchange(calls, {}); }

    std::vector<std::string> calls;
    const std::vector<Uuid> ids{utilsUUID::getUUID(), utilsUUID::getUUID(), utilsUUID::getUUID()};
};

struct FrenchIncludeExclude : IncludeExclude {
    FrenchIncludeExclude() : IncludeExclude("fr") {}
};

}  // namespace

TEST_F(IncludeExclude, TellsOfEachItemThatChanges) {
    show(3);
    EXPECT_FALSE(shows("A")) << "with all included there is nothing to look at";
    // B is already out when all are excluded, so just A and C follow it, and a repeat reports
    // nothing.
    press({"Bows", "B", "#SELECTALLNOT"});
    EXPECT_THAT(taken(), ElementsAre("-B", "-A", "-C"));
    press("#SELECTALLNOT");
    EXPECT_THAT(taken(), IsEmpty());
    EXPECT_TRUE(shows("0/3"));
    press({"#SELECTALL", "Bows"});
    EXPECT_THAT(taken(), ElementsAre("+A", "+B", "+C"));
    EXPECT_FALSE(shows("A"));
}

TEST_F(IncludeExclude, ShowsTheShotsOfTheLastCount) {
    const auto list = show(2, false);
    EXPECT_TRUE(shows("1/2"));
    EXPECT_FALSE(find("#SELECTALL"));
    EXPECT_TRUE(shows("(10 shots, 0 numbered shots)"));
    // Leaves out A, which is excluded, so its text goes. Included again, A shows its first count
    // of 10 until a new one without it sets it to 0.
    list->updateCounts({{ids[1], 1234, 7}});
    nextFrame();
    EXPECT_TRUE(shows("(1,234 shots, 7 numbered shots)"));
    EXPECT_FALSE(shows("(10 shots, 0 numbered shots)")) << "it is left out";
    press("A");
    EXPECT_TRUE(shows("(10 shots, 0 numbered shots)")) << "all that it has, until the next count";
    list->updateCounts({{ids[1], 1234, 7}});
    nextFrame();
    EXPECT_TRUE(shows("(0 shots, 0 numbered shots)")) << "the other choices leave it none";
}

TEST_F(FrenchIncludeExclude, WritesThousandsAsTheLanguageDoes) {
    show(2, false)->updateCounts({{ids[1], 1234, 7}});
    nextFrame();
    EXPECT_TRUE(
        shows("(1" + tr("thousandsSeparator") + "234 " + tr("shots") + ", 7 " + tr("numberedshots") + ")"));
    // If the separator were a comma here too, the line above would not show that the language
    // matters.
    EXPECT_NE(tr("thousandsSeparator"), ",");
}

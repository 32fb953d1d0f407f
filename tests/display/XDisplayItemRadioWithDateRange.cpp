/*
 * Checks a radio row that shows a start and an end date while it is on, each changed through a
 * dialog of its own. The fixture counts the calls of the state callback, so the tests can tell
 * reported changes from silent ones. Dates are found on the screen by part of their text and read
 * back as timestamps.
 */
#include "display/rows/XDisplayItemRadioWithDateRange.h"

#include <gmock/gmock.h>

#include "base/time/utilsDate.h"
#include "support/OnScreen.h"

namespace {

struct DateRange : testing::Test, OnScreen {
    void openDialogOf(const std::string& date) {  // by the button beside it
        const ui::Rect text = find(date).value();
        tapAt({text.x - 25, text.y + 10});
        advance(600);
        ASSERT_TRUE(nav().isPopupOpen());
    }

    int calls = 0;
    // Members are initialized in the order of their declaration, so start and end must stay above
    // range, which is built from them.
    const std::int64_t start = utilsDate::momentOf({2024, 3, 1, 12}),
                       end = utilsDate::momentOf({2024, 6, 20, 12});
    const Ptr<XDisplayItemRadioWithDateRange> range =
        show<XDisplayItemRadioWithDateRange>({.maxWidth = 300,
                                              .title = "Between",
                                              .startTimeStamp = start,
                                              .endTimeStamp = end,
                                              .stateChangeCallback = [this] { ++calls; }});
};

}  // namespace

TEST_F(DateRange, ShowsItsDatesOnlyWhileItIsOn) {
    EXPECT_FALSE(find("2024"));
    press("#Between");
    EXPECT_TRUE(find("Fri Mar 01, 2024"));
    EXPECT_TRUE(find("Thu Jun 20, 2024"));
    EXPECT_THAT(texts(), testing::IsSupersetOf({"From", "To"}));
    // Switching it off from code hides the dates but does not call back: the one call counted
    // comes from the press.
    range->unselect();
    EXPECT_FALSE(range->isOn());
    EXPECT_EQ(range->measure().h, 32);
    EXPECT_EQ(calls, 1);
}

TEST_F(DateRange, TakesAConfirmedDateForThatBoundAlone) {
    press("#Between");
    openDialogOf("Jun 20");
    press("July");
    // The back key abandons the dialog, so the month chosen in it must not reach the range.
    key("back");
    advance(600);
    EXPECT_EQ(range->getEndTimeStamp(), end);

    openDialogOf("Jun 20");
    press("July");
    press("OK");
    EXPECT_TRUE(find("Sat Jul 20, 2024"));
    EXPECT_EQ(utilsDate::localTime(range->getEndTimeStamp()).month, 7);
    EXPECT_EQ(range->getStartTimeStamp(), start);
    // One call for switching on and one for the confirmed date; the abandoned dialog adds none.
    EXPECT_EQ(calls, 2);
}

TEST_F(DateRange, MovesToALaterMonthOneDateAtATime) {
    press("#Between");
    openDialogOf("Mar 01");
    // The dialog goes one month per press. Confirming July puts the start after the end of June
    // 20, and the end must stay untouched until its own dialog moves it.
    press({"April", "May", "June", "July", "OK"});
    EXPECT_TRUE(find("Mon Jul 01, 2024"));
    EXPECT_EQ(range->getEndTimeStamp(), end);
    openDialogOf("Jun 20");
    press({"July", "August", "OK"});
    EXPECT_EQ(utilsDate::localTime(range->getStartTimeStamp()).month, 7);
    EXPECT_EQ(utilsDate::localTime(range->getEndTimeStamp()).month, 8);
}

TEST_F(DateRange, TakesItsDialogWithItWhenItsScreenEnds) {
    press("#Between");
    openDialogOf("Mar 01");
    page->remove();
    advance(600);
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(calls, 1);
}

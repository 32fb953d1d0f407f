#include <gmock/gmock.h>

#include "XDCommon/texts/XDTextTimeSince.h"
#include "base/time/Clock.h"
#include "support/OnScreen.h"

TEST(Label, IsSqueezedToItsLimitAndKeepsItsRightEdge) {
    OnScreen screen;
    const auto label =
        screen.show<XDText>({.text = "ab", .x = 200, .align = ui::Align::Right, .scalingToWidthX = 100});
    const double natural = label->measure().w;
    label->setText(std::string(60, 'W'));
    EXPECT_NEAR(screen.find("WWW")->x, 100, .01);
    EXPECT_NEAR(screen.find("WWW")->w, 100, .01);
    label->setText("ab");
    EXPECT_EQ(label->measure().w, natural);
}

TEST(TimeSince, TellsTheAge) {
    OnScreen screen;
    const auto label = screen.show<XDTextTimeSince>({.prefix = "Read"});
    EXPECT_EQ(label->getText(), "Read: never");
    for (const auto& [seconds, text] : {std::pair{30, "Read: Less than a Minute ago"},
                                        {70, "Read: 1 minute ago"},
                                        {3600, "Read: 1 hour 0 minutes ago"},
                                        {2 * 86400 + 300, "Read: 2 days 0 hours 5 minutes ago"},
                                        {-100, "Read: 23 hours 58 minutes ago"}}) {
        label->updateTime(Clock::epoch() - seconds);
        EXPECT_EQ(label->getText(), text);
    }
}

TEST(TimeSince, FollowsTheClockInTheWordOrderOfItsLanguage) {
    OnScreen screen({.language = "es"});
    const auto label = std::make_shared<XDTextTimeSince>(XDTextTimeSince::Options{.prefix = "Leído"});
    label->updateTime(Clock::epoch() - 70);
    screen.page->appendItem(label);
    screen.advance(50'000);
    EXPECT_EQ(label->getText(), "Leído: hace 1 minuto");
    screen.advance(1000);
    EXPECT_EQ(label->getText(), "Leído: hace 2 minutos");
    screen.advance(60'000);
    EXPECT_EQ(label->getText(), "Leído: hace 3 minutos");
}

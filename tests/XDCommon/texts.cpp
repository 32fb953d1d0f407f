/*
 * Checks how a text is fitted into a width, reduced to one line, and worded as an age. Fitting
 * goes by stages: narrower letters, then smaller ones, then a second line, and a cut for names
 * alone. The age label takes a moment in seconds and rewrites itself as the simulated clock runs.
 */
#include <gmock/gmock.h>

#include "XDCommon/texts/XDTextTimeSince.h"
#include "XDCommon/texts/oneLine.h"
#include "base/time/Clock.h"
#include "support/OnScreen.h"

using toolkit::Leeway;

TEST(Label, IsSqueezedToItsLimitAndKeepsItsRightEdge) {
    OnScreen screen;
    const auto label =
        screen.show<XDText>({.text = "ab", .x = 200, .align = ui::Align::Right, .scalingToWidthX = 100});
    const double natural = label->measure().w;
    label->setText(std::string(60, 'W'));
    EXPECT_NEAR(screen.find("WWW")->x, 100, .01);
    EXPECT_NEAR(screen.find("WWW")->w, 100, .01);
    label->setText("ab");
    // The squeeze must be undone once a text fits again.
    EXPECT_EQ(label->measure().w, natural);
}

TEST(Label, GetsNarrowerThenSmallerThenTakesASecondLineAndOnlyANameIsCut) {
    OnScreen screen;
    const std::string words = "Championnat départemental en salle";
    const double own = ui::measure({.text = words, .fontSize = 18}).w;
    struct Case {
        double part;
        Leeway leeway;
        double narrowing, fontSize;
        int lines;
        bool isCut;
    };
    // The parts are shares of the text's own width. At .68, letters narrowed to .85 and shrunk to
    // .8 (14.4 of 18) just fit, as .85 * .8 = .68. The smallest is .85 * .5 = .425, so a name at
    // .4 on one line is cut, and so is one at .2 on two.
    for (const Case& c :
         {Case{1.1, {}, 1, 18, 1, false}, Case{.9, {}, .9, 18, 1, false}, Case{.68, {}, .85, 14.4, 1, false},
          Case{.68, {.height = 50}, 1, 18, 2, false}, Case{.4, {}, 1, 9, 2, false},
          Case{.4, {.height = 15, .isName = true}, .85, 9, 1, true},
          Case{.2, {.isName = true}, .85, 9, 2, true}}) {
        SCOPED_TRACE(c.part);
        const auto label = ui::text({.text = words, .fontSize = 18});
        squeeze(*label, c.part * own, c.leeway);
        // The vertical scale gives the font size; what the horizontal one loses beyond it is the
        // narrowing.
        const double scale = label->get(ui::Prop::YScale);
        EXPECT_LE(label->extent().w, c.part * own + .01);
        EXPECT_NEAR(label->get(ui::Prop::XScale) / scale, c.narrowing, .02);
        EXPECT_NEAR(18 * scale, c.fontSize, .1);
        EXPECT_EQ(std::lround(label->size().h / 20), c.lines);
        EXPECT_EQ(label->text().ends_with("…"), c.isCut);
    }
}

TEST(Label, NeitherBreaksNorTurnsWhatStandsAfterIt) {
    // Each breaking character becomes a space, so \r\n leaves two, while the mark that turns the
    // writing direction vanishes.
    EXPECT_EQ(oneLine("Robin\r\nof\u2028Loxley\u202E"), "Robin  of Loxley");
    EXPECT_EQ(oneLine("\u2067רובין\u2069"), "רובין");
}

TEST(TimeSince, TellsTheAge) {
    OnScreen screen;
    const auto label = screen.show<XDTextTimeSince>({.prefix = "Read"});
    EXPECT_EQ(label->getText(), "Read: never");
    for (const auto& [seconds, text] : {std::pair{30, "Read: Less than a Minute ago"},
                                        {70, "Read: 1 minute ago"},
                                        {3600, "Read: 1 hour 0 minutes ago"},
                                        {2 * 86400 + 300, "Read: 2 days 0 hours 5 minutes ago"},
                                        {-100, "Read: Less than a Minute ago"}}) {
        label->updateTime(Clock::epoch() - seconds);
        EXPECT_EQ(label->getText(), text);
    }
}

TEST(TimeSince, FollowsTheClockInTheWordOrderOfItsLanguage) {
    OnScreen screen({.language = "es"});
    const auto label = std::make_shared<XDTextTimeSince>(XDTextTimeSince::Options{.prefix = "Leído"});
    label->updateTime(Clock::epoch() - 70);
    screen.page->appendItem(label);
    // The age is now 70 + 50 = 120 s and the label still says one minute; a second later it says
    // two, and at 181 s three.
    screen.advance(50'000);
    EXPECT_EQ(label->getText(), "Leído: hace 1 minuto");
    screen.advance(1000);
    EXPECT_EQ(label->getText(), "Leído: hace 2 minutos");
    screen.advance(60'000);
    EXPECT_EQ(label->getText(), "Leído: hace 3 minutos");
}

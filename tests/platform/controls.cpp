/*
 * Uses the widgets as a thumb would and checks what they report, what they show and what they
 * leave to the things below them. Each test puts controls on the scene, moves the finger or the
 * wheel, lets the run's clock advance and compares the callbacks heard since the last look.
 * Several expectations depend on exact places and times, so they follow from the sizes, lengths
 * and repeat times given when the control is made. Further tests cover changes made by code,
 * widgets removed in their own callbacks, and a loop that has nothing left to do.
 */
#include "StageTest.h"
#include "base/time/Clock.h"
#include "platform/widgets.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Controls = StageTest;

TEST_F(Controls, AButtonIsReleasedNearWhereItWasPressed) {
    // Lies under the button and takes touches as well, so it shows when the button has let go of
    // one.
    scene.add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([this](const Touch& touch) {
        if (touch.phase == Phase::Ended) heard.push_back("ended below");
        return true;
    });
    scene.add(button({.at = {100, 100},
                      .size = {40, 40},
                      .onPress = [this](Node&) { heard.push_back("press"); },
                      .onRelease = [this](Node&) { heard.push_back("release"); }}));
    tap({85, 85});
    EXPECT_THAT(news(), ElementsAre("press", "release"));
    // The button covers 80 to 120 in both directions. This ends 4 units outside its corner, which
    // still counts as a release.
    drag({100, 100}, {124, 76});
    EXPECT_THAT(news(), ElementsAre("press", "release"));
    // 10 units below the edge is too far: the button stays silent and the box gets the end of the
    // touch.
    drag({100, 100}, {100, 130});
    EXPECT_THAT(news(), ElementsAre("press", "ended below"));
    finger.down({100, 100});
    // A cancelled touch gives neither a release nor an end below.
    finger.cancel();
    EXPECT_THAT(news(), ElementsAre("press"));
}

TEST_F(Controls, KeepTheirTapsFromWhatLiesBelow) {
    scene.add(box({.size = {300, 300}}))->onTap([this](const Tap&) {
        heard.push_back("tap below");
        return true;
    });
    for (const NodeRef& control :
         {button({}), NodeRef(toggle({})), NodeRef(stepper({})), NodeRef(slider({})),
          NodeRef(wheel({.columns = {{.labels = {"1", "2"}}}})), NodeRef(input({.size = {100, 20}}))}) {
        // Moved to 20 so that the tap at 25 falls 5 units inside each control. It is removed
        // before the check, so the next one stands alone over the box.
        scene.add(control)->set(Prop::X, 20);
        tap({25, 5});
        control->remove();
        EXPECT_THAT(news(), IsEmpty()) << typeid(*control).name();
    }
}

TEST_F(Controls, NothingSetByCodeIsReported) {
    const auto check = scene.add(toggle({.onPress = says("check")}));
    const auto radio = scene.add(toggle({.radio = true, .onPress = says("radio")}));
    const auto steps = scene.add(stepper({.max = 9, .onPress = tells<int>("step")}));
    const auto slide =
        scene.add(slider({.onMove = tells<double>("move"), .onRelease = tells<double>("release")}));
    const auto text = scene.add(input({.size = {100, 20}, .onChange = tells<const std::string&>("text")}));
    const auto view = scene.add(
        scrollView({.size = {100, 100}, .onScroll = [this](double) { heard.push_back("scroll"); }}));
    view->content().add(box({.size = {10, 1000}}));

    check->on(true);
    radio->on(true);
    // Beyond the maximum of 9, so the value stops there, as the slider stops at 100.
    steps->value(20);
    slide->value(120);
    text->text("Robin");
    view->scrollTo(100);
    view->scrollTo(200, 300);
    // Longer than the 300 ms of the animated scroll, so reports from its steps would be heard by
    // now.
    run.advance(1000);

    EXPECT_THAT(news(), IsEmpty());
    EXPECT_TRUE(check->on() && radio->on());
    EXPECT_EQ(steps->value(), 9);
    EXPECT_EQ(slide->value(), 100);
    EXPECT_EQ(text->text(), "Robin");
    EXPECT_EQ(view->offset(), 200);
}

TEST_F(Controls, ACheckBoxFlipsThenReports) {
    // Declared before the widget is made, because the callback reads it through a reference.
    // Reading the state there shows that the flip comes before the report.
    std::shared_ptr<Switch> check;
    check =
        scene.add(toggle({.at = {50, 50}, .onPress = [&] { heard.push_back(check->on() ? "on" : "off"); }}));
    tap({50, 50});
    tap({50, 50});
    EXPECT_THAT(news(), ElementsAre("on", "off"));
}

TEST_F(Controls, RadiosOfOneParentExcludeEachOther) {
    const auto shown = scene.add(toggle({.at = {50, 50}, .radio = true, .onPress = says("press")}));
    const auto partner = scene.add(toggle({.at = {50, 50}, .radio = true, .on = true}));
    // Hidden but still on, at the same place as the radio above: the tap has to pass it by, and
    // yet switch it off.
    partner->visible(false);
    const auto check = scene.add(toggle({.at = {90, 50}, .on = true}));
    const auto elsewhere = scene.add(group())->add(toggle({.at = {130, 50}, .radio = true, .on = true}));

    tap({50, 50});
    EXPECT_TRUE(shown->on());
    EXPECT_FALSE(partner->on());
    // A tap on a radio that is already on reports again but doesn't switch it off.
    tap({50, 50});
    EXPECT_TRUE(shown->on());
    EXPECT_THAT(news(), ElementsAre("press", "press"));

    partner->on(true);
    EXPECT_FALSE(shown->on());
    // The check box is no radio and the other radio has another parent, so neither takes part.
    EXPECT_TRUE(check->on());
    EXPECT_TRUE(elsewhere->on());
}

struct StepperTest : Controls {
    std::shared_ptr<Stepper> add(StepperOptions options) {
        options.at = {100, 100};
        // Notes each step with the time since the stepper was made. The clock stands still until a
        // tap begins, so the step of the press itself is "at 0".
        options.onPress = [this](int step) {
            heard.push_back(std::to_string(step) + " at " +
                            std::to_string(std::lround(Clock::ms() - start_)));
        };
        start_ = Clock::ms();
        return scene.add(stepper(options));
    }
    // The two halves, 20 units left and right of the middle at 100.
    static constexpr Point minus{80, 100}, plus{120, 100};

private:
    double start_ = 0;
};

TEST_F(StepperTest, HeldItRepeatsAndGetsFaster) {
    add({.repeatMs = 300});
    tap(plus, 1100);
    // Two waits of 300 ms, then half of that: 600, 750, 900, 1050. The finger goes up at 1100,
    // before the next.
    EXPECT_THAT(news(), ElementsAre("1 at 0", "1 at 300", "1 at 600", "1 at 750", "1 at 900", "1 at 1050"));
    run.advance(1000);
    EXPECT_THAT(news(), IsEmpty());
}

TEST_F(StepperTest, TwoMinutesInSecondsAreSetInFiveSeconds) {
    const auto steps = add({.max = 960, .repeatMs = 175});
    tap(plus, 5000);
    // A step each 175 ms would give only 29 in 5000 ms, so the repeats have to speed up a good
    // deal.
    EXPECT_GE(steps->value(), 120);
}

TEST_F(StepperTest, ASlowTapIsOneStep) {
    add({.repeatMs = 100});
    // The hold is longer than repeatMs, yet no repeat comes: the wait before the first one has a
    // lower bound above 150 ms.
    tap(minus, 150);
    EXPECT_THAT(news(), ElementsAre("-1 at 0"));
}

TEST_F(StepperTest, AtALimitAPressIsNoStep) {
    const auto steps = add({.value = 2, .min = 1, .max = 3, .repeatMs = 200});
    tap(plus, 1000);
    // The press goes from 2 to 3. The first repeat finds the limit and reports a step of 0, and
    // then the rest of the hold is silent.
    EXPECT_THAT(news(), ElementsAre("1 at 0", "0 at 200"));
    EXPECT_EQ(steps->value(), 3);
    tap(minus);
    EXPECT_EQ(steps->value(), 2);
}

TEST_F(Controls, ASliderReportsEachPositionOnceAndTheEnd) {
    const auto slide = scene.add(slider({.at = {0, 0, TopLeft},
                                         .length = 222,  // 2 units a position
                                         .value = 49.15,
                                         .onMove = tells<double>("move"),
                                         .onRelease = tells<double>("release")}));
    // The thumb's middle stands 11 units from the start at 0 and at 211 for 100, so here at 109.3.
    // The finger lands 5 units beside it.
    const double thumb = 11 + 2 * 49.15;
    finger.down({thumb + 5, 20});
    finger.up({thumb + 5, 20});
    EXPECT_THAT(news(), ElementsAre("release 49.15")) << "a touch of the thumb does not move it";

    slide->value(50);
    finger.down({111, 20});
    // From the thumb at 111, 114.1 is 50 + 3.1 / 2 = 51.55, which rounds to 52. The next two round
    // to 52 as well and aren't reported again; 400 is cut off at 100. The height of the finger
    // doesn't matter.
    for (double x : {114.1, 114.2, 115.1, 400.}) finger.move({x, 300});
    finger.up({400, 300});
    EXPECT_THAT(news(), ElementsAre("move 52", "move 100", "release 100"));

    // Away from the thumb a touch sets the place directly: (31 - 11) / 2 = 10.
    tap({31, 20});
    EXPECT_THAT(news(), ElementsAre("move 10", "release 10"));
}

TEST_F(Controls, AVerticalSliderHasItsZeroAtTheBottom) {
    const auto slide =
        scene.add(slider({.at = {100, 100, Top}, .length = 200, .value = 50, .vertical = true}));
    // The slider reaches from y 100 to 300, so this is one unit above its lower end.
    tap({100, 299});
    EXPECT_EQ(slide->value(), 0);
    EXPECT_EQ(slide->size().h, 200) << "wherever its thumb stands";
    tap({100, 101});
    EXPECT_EQ(slide->value(), 100);
}

TEST_F(Controls, AWidgetMayEndInItsOwnCallback) {
    struct Case {
        const char* what;
        std::function<NodeRef(std::function<void()> end)> make;
        std::function<void()> use;
    };
    const Place at{100, 100};
    // Held for 1000 ms, so that a stepper also gets to its repeats.
    const std::function<void()> press = [this] { tap({110, 100}, 1000); };
    // A quick drag of 60 units, then time for the fling to run out.
    const std::function<void()> push = [this] {
        drag({100, 120}, {100, 60}, 50);
        run.advance(3000);
    };
    // 100 rows of 30 units are far more than the view of 100 shows.
    const auto rows = [](std::shared_ptr<TableView> table) {
        table->rows(std::vector<Row>(100, {30, "WHITE", "WHITE", "WHITE"}));
        return table;
    };
    const auto filled = [](std::shared_ptr<ScrollView> view) {
        view->content().add(box({.size = {100, 5000}}));
        return view;
    };
    for (const Case& c : {
             Case{"button press",
                  [&](auto end) { return button({.at = at, .onPress = [end](Node&) { end(); }}); }, press},
             Case{"button release",
                  [&](auto end) { return button({.at = at, .onRelease = [end](Node&) { end(); }}); }, press},
             Case{"switch", [&](auto end) { return toggle({.at = at, .onPress = end}); }, press},
             Case{"first step",
                  [&](auto end) { return stepper({.at = at, .onPress = [end](int) { end(); }}); }, press},
             Case{"repeated step",
                  [&](auto end) {
                      // Waits for the third step, so the widget ends in a repeat and not in the
                      // press.
                      return stepper({.at = at, .onPress = [end, steps = 0](int) mutable {
                                          if (++steps == 3) end();
                                      }});
                  },
                  press},
             Case{"slider move",
                  [&](auto end) { return slider({.at = at, .onMove = [end](double) { end(); }}); },
                  [this] {
                      drag({100, 100}, {150, 100});
                  }},
             Case{"slider release",
                  [&](auto end) { return slider({.at = at, .onRelease = [end](double) { end(); }}); }, press},
             Case{"drag",
                  [&](auto end) {
                      return filled(
                          scrollView({.at = at, .size = {100, 100}, .onScroll = [end](double) { end(); }}));
                  },
                  push},
             Case{"fling",
                  [&](auto end) {
                      return filled(
                          scrollView({.at = at, .size = {100, 100}, .onScroll = [end](double offset) {
                                          // The drag moves at most 60 units, so an offset above
                                          // 100 is reached only in the fling after it.
                                          if (offset > 100) end();
                                      }}));
                  },
                  push},
             Case{"row drawn",
                  [&](auto end) {
                      return rows(tableView(
                          {.view = {.at = at, .size = {100, 100}}, .onDraw = [end](Group&, int row) {
                               // Row 9 is out of sight at first. It is drawn by scrolling, when
                               // widget below is already set and can be removed.
                               if (row == 9) end();
                           }}));
                  },
                  push},
             Case{"row tapped",
                  [&](auto end) {
                      return rows(tableView(
                          {.view = {.at = at, .size = {100, 100}}, .onTap = [end](int) { end(); }}));
                  },
                  press},
             Case{"text",
                  [&](auto end) {
                      return input({.at = at, .size = {100, 30}, .onBegan = end});
                  },
                  press},
         }) {
        SCOPED_TRACE(c.what);
        // Weak, so the test doesn't keep the widget alive and can see whether anything else still
        // does.
        std::weak_ptr<Node> widget;
        int ends = 0;
        widget = scene.add(c.make([&] {
            ++ends;
            // Holds the widget through remove() and lets go of it at the end of the callback,
            // while the widget's own code may still be running.
            if (const NodeRef present = widget.lock()) present->remove();
        }));
        c.use();
        // One end means that no further callback came after the removal.
        EXPECT_EQ(ends, 1);
        EXPECT_TRUE(widget.expired());
        EXPECT_THAT(run.errors, IsEmpty());
    }
}

TEST_F(Controls, AWheelShowsItsRowAtAnyTime) {
    std::vector<std::string> days;
    for (int day = 1; day <= 31; ++day) days.push_back(std::to_string(day));
    // The second column starts at row 40 of 2 and the third has no labels: the first takes the
    // nearest row, the other shows an empty text.
    const auto dates = scene.add(wheel({.at = {0, 0, TopLeft},
                                        .columns = {{.labels = days, .start = 15, .width = 100},
                                                    {.labels = {"May", "June"}, .start = 40},
                                                    {.labels = {}}}}));
    EXPECT_EQ(dates->size().w, 320);
    EXPECT_EQ(dates->label(0), "15");
    EXPECT_EQ(dates->row(1), 2) << "the nearest";
    EXPECT_EQ(dates->label(2), "");

    // The middle of the wheel and the height of a row in units; a tap one row below the middle
    // brings 16 there.
    const double middle = 100, row = 40;
    tap({50, middle + row});
    run.advance(1000);
    EXPECT_EQ(dates->row(0), 16);

    // 125 units down are three rows back from 16 and 5 units more. The finger then rests for 500
    // ms, so letting go doesn't throw the wheel, and it settles on 13.
    push({50, middle}, {50, middle + 3 * row + 5}, 1000);
    EXPECT_EQ(dates->label(0), "13");
    run.advance(500);
    finger.up({50, middle + 3 * row + 5});
    run.advance(1000);
    EXPECT_EQ(dates->label(0), "13");

    // 180 units in 60 ms are a throw, which has to stop at the last row.
    drag({50, middle + 90}, {50, middle - 90}, 60);
    run.advance(5000);
    EXPECT_EQ(dates->row(0), 31) << "thrown to its end";

    for (int notch = 1; notch <= 5; ++notch) {
        finger.wheel({50, middle}, -40);
        run.advance(30);
    }
    // Four parts of 10 add up to one notch of 40. With the five notches before, that is 31 - 5 - 1
    // = 25.
    for (int part = 1; part <= 4; ++part) finger.wheel({50, middle}, -10);  // a touchpad
    run.advance(1000);
    EXPECT_EQ(dates->row(0), 25) << "each notch is a row, also of a quick turn";
}

TEST_F(Controls, AtRestNothingRuns) {
    const auto busy = scene.add(spinner({50, 50}));
    // Visible itself, but inside a hidden group, so it must not keep the loop busy either.
    const auto hidden = scene.add(group({.x = 100}))->add(spinner({50, 50}));
    hidden->parent()->visible(false);
    scene.add(progress({0, 0}, 100))->value(.5);
    run.advance(1000);
    EXPECT_LT(loop().next() - Clock::ms(), 100) << "the spinner turns";
    busy->visible(false);
    run.advance(1000);
    // Infinity means that nothing waits in the loop. The hidden spinner and the progress bar at
    // rest ask for no time.
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(Controls, ASwipeFromAStepperScrollsAndIsNoStep) {
    const auto view = scene.add(scrollView({.at = {0, 0, TopLeft}, .size = {320, 300}}));
    view->content().add(box({.size = {10, 2000}}));
    const auto steps = view->content().add(stepper({.at = {100, 200}}));
    // The view already stands at its top and can't follow, but the movement alone has to keep the
    // press from becoming a step.
    drag({120, 200}, {120, 280});  // there is nothing above
    EXPECT_EQ(steps->value(), 0);
    tap({120, 200});
    run.advance(1000);
    EXPECT_EQ(steps->value(), 1);
    tap({120, 200}, 650);
    // One step from the tap before and three from this hold: the press and two repeats.
    EXPECT_EQ(steps->value(), 4) << "held, it repeats";

    drag({120, 200}, {120, 100});
    EXPECT_EQ(steps->value(), 4);
    EXPECT_GT(view->offset(), 80);
}

TEST_F(Controls, ASwipeFromASliderScrollsAndLeavesItsValue) {
    const auto view = scene.add(scrollView({.at = {0, 0, TopLeft}, .size = {320, 300}}));
    view->content().add(box({.size = {10, 2000}}));
    const auto slide = view->content().add(
        slider({.at = {0, 200, TopLeft}, .length = 222, .value = 50, .onMove = tells<double>("move")}));
    // 60 units down and 5 across: it counts as a swipe of the view, so the slider must not move.
    drag({31, 220}, {36, 280});  // there is nothing above
    EXPECT_THAT(news(), IsEmpty());
    // Sets 10 and puts the thumb at 31. The next drag goes mostly sideways, so it belongs to the
    // slider: 40 units are 20 positions, which makes 30.
    tap({31, 220});
    drag({31, 220}, {71, 235});
    EXPECT_EQ(slide->value(), 30);
    EXPECT_EQ(view->offset(), 0);

    // Begins on the track away from the thumb, where a tap would set a new value. As the finger
    // goes up instead, the view scrolls and the value stays.
    drag({180, 220}, {185, 120});
    EXPECT_EQ(slide->value(), 30);
    EXPECT_GT(view->offset(), 80);
}

}  // namespace

/*
 * Sends Qt key events to KeyFocus and checks where the keyboard mark goes and what gets pressed,
 * turned, chosen or scrolled. The tests build a small scene, send keys, and in most cases compare
 * news() with the callbacks that ran since it was last asked. Taps and mouse wheel turns go in
 * between, because the keyboard carries on from what was touched last. KeyFocus is reached through
 * one shared get(), so a key's effect depends on the keys and taps before it, and their order in a
 * test can't be changed freely.
 */
#include <QImage>
#include <QKeyEvent>

#include "StageTest.h"
#include "platform/inside/sys/Outside.h"
#include "platform/press.h"
#include "platform/typing.h"
#include "platform/widgets.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Keys : StageTest {
    sys::Outside outside;

    // Delivers key presses without their releases and without modifiers, one straight after the
    // other. The test clock does not move in between, which matters where digits are joined into
    // one number.
    void press(std::initializer_list<int> codes) {
        for (const int code : codes) {
            // Qt numbers the digit keys like their characters, so Qt::Key_7 is 0x37 and becomes
            // "7". Other keys carry no text here.
            const QString text = code >= Qt::Key_0 && code <= Qt::Key_9 ? QString(QChar(code)) : "";
            QKeyEvent event(QEvent::KeyPress, code, Qt::NoModifier, text);
            KeyFocus::get().deliver(event);
        }
    }
    // Adds a plate of 40 by 20 whose top left corner is at the given point in the group. Its
    // release is heard under the name, and the returned node lets a test hide, grey or remove it
    // later.
    NodeRef button(const char* name, Point at, Group& where) {
        const auto plate = where.add(box({.at = {at.x, at.y, TopLeft}, .size = {40, 20}}));
        onRelease(*plate, says(name));
        return plate;
    }
};

struct Question final : Group {  // with an OK
    explicit Question(std::function<void()> ok) : ok_(std::move(ok)) {}
    // The comma runs ok_ first and then reports the key as handled. ok_ must hold a function,
    // since calling an empty std::function throws.
    bool handleReturnKey() override { return ok_(), true; }
    std::function<void()> ok_;
};

}  // namespace

TEST_F(Keys, TabLeadsAroundAsTheScreenIsRead) {
    // The view is 60 high, so of the rows at 0, 50 and 100 the last lies outside until the list is
    // scrolled. Unscrolled it would stand at 200, level with "below", yet the rows are expected
    // before "below".
    const auto list = scene.add(scrollView({.at = {0, 100, TopLeft}, .size = {200, 60}, .room = 0}));
    button("below", {0, 200}, scene);
    button("second", {100, 3}, scene);
    button("first", {0, 0}, scene);
    for (const double y : {0, 50, 100})
        button(("row " + std::to_string(int(y))).c_str(), {0, y}, list->content());
    button("hidden", {0, 300}, scene)->visible(false);
    button("greyed out", {200, 0}, scene)->set(Prop::Alpha, .3);
    scene.add(scrollView({.at = {0, 0, TopLeft}, .size = {320, 480}}))->toBack();  // with nothing to press
    const auto cover = scene.add(box({.at = {0, 400, TopLeft}, .size = {100, 50}}));
    // button() puts it in the scene first, then insert() moves it to index 0, beneath the cover.
    // The cover spans 0 to 100 by 400 to 450 and takes every touch, so a button at 10, 410 can't
    // be reached by finger and must not be a stop either.
    scene.insert(button("covered", {10, 410}, scene), 0);
    cover->onTouch([](const Touch&) { return true; });

    // There are six stops, so the seventh Tab comes round to "first" again. The hidden, greyed out
    // and covered buttons must not appear among them.
    for (int stop = 0; stop < 7; ++stop) press({Qt::Key_Tab, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("first", "second", "row 0", "row 50", "row 100", "below", "first"));
    // From "first" the way back leads over "below" to "row 100".
    press({Qt::Key_Backtab, Qt::Key_Backtab, Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("row 100"));
    // The row ends at 120 and the view is 60 high, so it takes an offset of 60 to show it whole.
    EXPECT_GT(list->offset(), 50) << "it has been brought into view";
    tap({300, 460});
    press({Qt::Key_Space, Qt::Key_Return});
    EXPECT_THAT(news(), IsEmpty()) << "nobody sees any more what the keys would press";
    // The tap itself presses "first", which is why that name is heard before the "second" that Tab
    // and Space reach.
    tap({5, 5});
    press({Qt::Key_Tab, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("first", "second")) << "it leads on from what was touched";
    // This spot is empty. It lies under the list, which ends at 160, and above "below" at 200, so
    // the next stop in reading order is "below".
    tap({300, 190});
    press({Qt::Key_Tab, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("below")) << "or from where nothing was";
}

TEST_F(Keys, ReturnPressesNoOtherButtonWhenTheMarkedOneTurnsGrey) {
    button("back", {0, 0}, scene);
    const auto next = button("next", {100, 0}, scene);
    button("finish", {200, 0}, scene);
    press({Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Return});
    // The mark's place stays with the grey button: Return there does nothing and must not fall to
    // a neighbour, while the next Tab leads on to "finish" and not back to the start.
    next->set(Prop::Alpha, .3);
    press({Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("next"));
    press({Qt::Key_Tab, Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("finish"));
}

TEST_F(Keys, ReturnIsTheOkOfTheWindowInFront) {
    const auto below = layer(Layer::Popup).add(std::make_shared<Question>(says("below")));
    below->add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}));
    const auto window = layer(Layer::Popup).add(std::make_shared<Question>(says("ok")));
    // This box fills the screen and takes every touch, so nothing of the Question below can be
    // reached through it.
    window->add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([](const Touch&) { return true; });
    const auto choice = window->add(toggle({.at = {50, 50}}));
    button("cancel", {0, 100}, *window);
    window->add(wheel({.at = {0, 150, TopLeft}, .columns = {{.labels = {"1", "2"}}}}));
    // With nothing marked, Return goes to handleReturnKey() of the front window.
    press({Qt::Key_Return});
    // Tab marks the toggle and Space switches it on. Return on a marked toggle still means OK; if
    // it pressed the toggle as well, choice would be off again.
    press({Qt::Key_Tab, Qt::Key_Space, Qt::Key_Return});
    EXPECT_TRUE(choice->on());
    EXPECT_THAT(news(), ElementsAre("ok", "ok"));
    // On a marked button Return presses that button instead of giving the window's OK.
    press({Qt::Key_Tab, Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("cancel"));

    // The silent window is not removed from the layer. A Return straight after must not slip
    // through to the Question beneath, which gets its turn once 400 have passed on the test clock.
    window->goSilent();
    press({Qt::Key_Return});
    EXPECT_THAT(news(), IsEmpty()) << "the second half of a double stroke";
    run.advance(400);
    press({Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("below"));
}

TEST_F(Keys, ArrowsAndDigitsTurnTheWheelUsedLast) {
    std::vector<std::string> days;
    for (int day = 1; day <= 31; ++day) days.push_back(std::to_string(day));
    const auto date = scene.add(wheel({.at = {0, 0, TopLeft},
                                       .columns = {{.labels = {"January", "February", "March"}, .width = 100},
                                                   {.labels = days, .width = 100}}}));
    // Waits long enough for the wheel to come to rest and for a started number to end, so that
    // digits pressed after it begin a new one.
    const auto shown = [&] {
        run.advance(1500);
        return date->label(0) + ' ' + date->label(1);
    };
    date->focus();
    press({Qt::Key_Down});
    EXPECT_EQ(shown(), "February 1");
    // A digit picks a row by its number: the third label of the month column is "March".
    press({Qt::Key_3});
    EXPECT_EQ(shown(), "March 1");
    // The columns are 100 wide each, so x = 150 lies in the days and the keys turn that column
    // from here on.
    tap({150, 100});
    press({Qt::Key_2, Qt::Key_7});
    EXPECT_EQ(shown(), "March 27");
    // 4 goes to day 4. With 2 it would make 42, beyond the 31 rows, so 2 begins a new number and
    // goes to day 2, and Up leads to day 1. Had the 4 stood, Up would give 3.
    press({Qt::Key_4, Qt::Key_2, Qt::Key_Up});
    EXPECT_EQ(shown(), "March 1") << "there is no 42";
}

TEST_F(Keys, AWheelTellsWhatWasChosenBeforeItGetsThere) {
    std::vector<std::string> labels;
    for (int row = 1; row <= 90; ++row) labels.push_back(std::to_string(row));
    const auto drum =
        scene.add(wheel({.at = {0, 0, TopLeft}, .columns = {{.labels = labels, .width = 100}}}));
    // Advances by 100 only, too short for the wheel to arrive, so label() must already give the
    // row it is heading for.
    const auto shown = [&] {
        run.advance(100);
        return drum->label(0);
    };
    drum->focus();
    press({Qt::Key_5});
    // A pause of 100 between two digits still joins them: 5 and then 0 choose row 50, not row 5.
    run.advance(100);
    press({Qt::Key_0});
    EXPECT_EQ(shown(), "50");
    // Lets the wheel come to rest on 50, so that the tap below the middle picks a row relative to
    // that one.
    run.advance(1000);
    tap({50, 180});
    EXPECT_EQ(shown(), "52");
    finger.wheel({50, 100}, -120);
    EXPECT_EQ(shown(), "49");

    run.advance(1000);
    // A fling has no chosen row while it runs. The label read after 100 is the one passing the
    // middle, so it must differ from the one where the wheel stops.
    drag({50, 190}, {50, 110}, 60);
    const std::string passing = shown();
    run.advance(1000);
    EXPECT_NE(passing, drum->label(0)) << "a wheel that was flung tells what is in the middle";
}

// Under X11 a held key comes up and goes down again at one time. The desktop does not always say that it is
// repeated.
TEST_F(Keys, AHeldKeyIsPressedOnce) {
    const auto window = layer(Layer::Popup).add(std::make_shared<Question>(says("ok")));
    window->add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([](const Touch&) { return true; });
    // Letters, digits and Delete arrive here as typing. Return does not: it is heard as "ok" from
    // the Question, although this handler accepts whatever it gets.
    const Hold typing = onTyping(*window, [this](const Key& key) {
        heard.push_back(key.kind == Key::Delete ? "delete" : key.kind == Key::Letter ? "letter" : "digit");
        return true;
    });
    quint64 ms = 1000;
    const auto send = [&](QEvent::Type type, int code, const QString& text, bool isRepeated) {
        QKeyEvent event(type, code, Qt::NoModifier, text, isRepeated);
        // The time is set by hand, because a release and a press at the same time are what tells a
        // held key from one struck twice.
        event.setTimestamp(ms);
        KeyFocus::get().deliver(event);
    };
    // Plays one long stroke. Starting at 1000, the release and press pairs come at 1500, 1530 and
    // so on to 1650, the real release at 1670, and the next stroke can start at 1750. That gap of
    // 80 makes the second 9 a new digit.
    const auto hold = [&](int code, const QString& text) {
        send(QEvent::KeyPress, code, text, false);
        for (int repeat = 0; repeat < 6; ++repeat) {
            ms += repeat == 0 ? 500 : 30;
            // The flag is set in every second round only, so the pairs that are not marked as
            // repeated must be recognised by their time alone.
            for (const auto type : {QEvent::KeyRelease, QEvent::KeyPress}) send(type, code, text, repeat % 2);
        }
        ms += 20;
        send(QEvent::KeyRelease, code, text, false);
        ms += 80;
    };
    hold(Qt::Key_9, "9");
    hold(Qt::Key_9, "9");
    hold(Qt::Key_M, "m");
    hold(Qt::Key_Backspace, "\b");
    hold(Qt::Key_Return, "\r");
    EXPECT_THAT(news(), ElementsAre("digit", "digit", "letter", "delete", "ok"));
}

TEST_F(Keys, TheRestScrollsWhatThereIsToScroll) {
    const auto list = scene.add(scrollView({.at = {0, 0, TopLeft}, .size = {200, 300}, .room = 0}));
    list->content().add(box({.at = {0, 0, TopLeft}, .size = {200, 3000}}));
    // The offset adds up from key to key. A line is 40 and a page is 270, a little less than the
    // 300 of the view: 40, 310, 270. End stops at 3000 - 300 = 2700, and a page up from there
    // gives 2430.
    const auto offsetAfter = [&](int code) {
        press({code});
        return list->offset();
    };
    EXPECT_EQ(offsetAfter(Qt::Key_Down), 40);
    EXPECT_EQ(offsetAfter(Qt::Key_PageDown), 310);
    EXPECT_EQ(offsetAfter(Qt::Key_Up), 270);
    EXPECT_EQ(offsetAfter(Qt::Key_End), 2700);
    EXPECT_EQ(offsetAfter(Qt::Key_PageUp), 2430);
    EXPECT_EQ(offsetAfter(Qt::Key_Home), 0);
}

TEST_F(Keys, ASliderFollowsArrowsAndTheMouseWheel) {
    const auto slide = [&](Group& where) {
        return where.add(slider({.at = {0, 0, TopLeft}, .value = 50, .onMove = tells<double>("value")}));
    };
    slide(scene);
    // The tap makes this slider the one used last, without which the arrows would not turn it. Its
    // own news is dropped.
    tap({100, 20});
    news();
    press({Qt::Key_Right, Qt::Key_Up, Qt::Key_Left});
    // A step is 5 either way. Right and Up raise the value, Left lowers it, and a wheel turn of
    // -40 raises it by one step.
    finger.wheel({100, 20}, -40);
    EXPECT_THAT(news(), ElementsAre("value 55", "value 60", "value 55", "value 60"));
    // Four turns of 10 add up to 40, which makes one step down from 60.
    for (int touch = 0; touch < 4; ++touch) finger.wheel({100, 20}, 10);
    EXPECT_THAT(news(), ElementsAre("value 55")) << "a finger on a touch pad turns less at a time";

    const auto list = scene.add(scrollView({.at = {0, 100, TopLeft}, .size = {200, 100}}));
    slide(list->content());
    // Within a list the wheel belongs to the scrolling until the slider has been touched. After
    // the tap below, the same turn takes it from 50 to 45.
    finger.wheel({100, 120}, 40);
    EXPECT_THAT(news(), IsEmpty()) << "whoever scrolls past it does not change it";
    tap({100, 120});
    news();
    finger.wheel({100, 120}, 40);
    EXPECT_THAT(news(), ElementsAre("value 45"));
}

TEST_F(Keys, AQuestionIsOneStopAndArrowsChooseItsAnswer) {
    const auto window = layer(Layer::Popup).add(std::make_shared<Question>(says("ok")));
    window->add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([](const Touch&) { return true; });
    // Builds one question: radio toggles in a group of their own, 40 apart, heard as the name and
    // a number from 1. The group is what makes them one stop for Tab.
    const auto column = [&](const std::string& name, double x, int count) {
        std::vector<std::shared_ptr<Switch>> radios;
        const auto all = window->add(group({.x = x}));
        for (int row = 0; row < count; ++row)
            radios.push_back(all->add(toggle({.at = {0, 40. * row, TopLeft},
                                              .radio = true,
                                              .onPress = says(name + std::to_string(row + 1))})));
        return radios;
    };
    const auto bows = column("bow ", 0, 3), hands = column("hand ", 160, 2);
    button("below", {0, 200}, *window);

    // Tab marks "bow 1" without choosing it. The arrows then choose as they move, and the third
    // Down finds no further row and is not heard.
    press({Qt::Key_Tab, Qt::Key_Down, Qt::Key_Down, Qt::Key_Down, Qt::Key_Up});
    EXPECT_THAT(news(), ElementsAre("bow 2", "bow 3", "bow 2"));
    press({Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("below")) << "it took two steps";
    // No hand was chosen before, so the stop is its first answer. Return presses that one and then
    // gives the window's OK.
    press({Qt::Key_Backtab, Qt::Key_Return});
    EXPECT_THAT(news(), ElementsAre("hand 1", "ok")) << "Return takes what is marked";
    // The bows' stop is now "bow 2", so Up arrives at "bow 1".
    press({Qt::Key_Backtab, Qt::Key_Up});
    EXPECT_THAT(news(), ElementsAre("bow 1")) << "the stop is the answer that was chosen";
}

TEST_F(Keys, TheFirstArrowMarksWhatWasUsedLast) {
    button("first", {0, 0}, scene);
    button("second", {100, 0}, scene);
    tap({105, 5});
    news();
    // The first Left only shows the mark on "second", which the tap used last. The second Left
    // moves it.
    press({Qt::Key_Left, Qt::Key_Space, Qt::Key_Left, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("second", "first"));
}

TEST_F(Keys, TheFirstArrowLeadsOnFromATextThatIsFilledIn) {
    const auto name = scene.add(input({.at = {0, 0, TopLeft}, .size = {200, 30}}));
    button("below", {0, 50}, scene);
    tap({5, 5});
    press({Qt::Key_Return});
    // A text field needs no such first stroke to show the mark: Down goes straight to the button
    // under it.
    press({Qt::Key_Down, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("below"));
}

TEST_F(Keys, ArrowsLeadFromWhatIsMarkedToWhatIsInView) {
    const auto list = scene.add(scrollView({.at = {0, 100, TopLeft}, .size = {200, 100}, .room = 0}));
    for (const double y : {0, 50, 300}) {
        const auto row = list->content().add(group({.y = y}));
        row->add(box({.at = {0, 0, TopLeft}, .size = {200, 40}}));
        onRelease(*row, says("row " + std::to_string(int(y))));
        // A button within a row that can be pressed itself. Down must land on the row and not on
        // this one, or "on it" would be heard.
        button("on it", {150, 15}, *row);
    }
    button("left", {0, 0}, scene);
    button("right", {100, 0}, scene);
    press({Qt::Key_Down});
    EXPECT_EQ(list->offset(), 40) << "nothing is marked yet";
    // Home takes back the 40 just scrolled, so that "row 0" is in view. Tab marks "left", Right
    // goes to "right", and Down enters the list.
    press({Qt::Key_Home, Qt::Key_Tab, Qt::Key_Right, Qt::Key_Space, Qt::Key_Down, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("right", "row 0"));
    press({Qt::Key_Down, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("row 50"));
    // The view shows 0 to 100 of the content and the next row begins at 300, so Down scrolls by a
    // line instead of moving the mark.
    press({Qt::Key_Down});
    EXPECT_EQ(list->offset(), 40) << "the next one is not in view yet";
}

// A window of another shape continues the edge of the picture beside it.
TEST_F(Keys, TheMarkKeepsOffTheEdgesOfTheScreen) {
    scene.add(box({.at = {0, 0, TopLeft}, .size = {320, 480}, .fill = Rgba{1, 1, 1}}));
    button("back", {1, 1}, scene);
    press({Qt::Key_Tab});
    const QImage picture = stage.picture();
    const auto isPaper = [&](QPoint at) { return picture.pixelColor(at) == QColor(Qt::white); };
    // The button begins 1 from both edges, so a mark around it has little room. The outermost
    // pixels must stay white, while at 20, 2 the mark has to show.
    EXPECT_TRUE(isPaper({20, 0}) && isPaper({0, 10}));
    EXPECT_FALSE(isPaper({20, 2}));
}

TEST_F(Keys, ANoteIsLostOnlyWhereNobodyHearsOfEachChange) {
    for (const bool isKept : {false, true}) {
        const auto note = scene.add(input({.at = {0, 0, TopLeft}, .size = {200, 100}, .lines = true}));
        // It differs from the note in having an onChange, and that alone decides whether typed
        // text counts as unsaved.
        const auto kept = scene.add(input(
            {.at = {0, 100, TopLeft}, .size = {200, 100}, .lines = true, .onChange = [](const auto&) {}}));
        (isKept ? kept : note)->focus();
        press({Qt::Key_1});
        EXPECT_EQ(hasUnsavedText(scene), !isKept);
        // Without this the note typed in the first round would still count as unsaved in the
        // second.
        scene.clear();
    }
}

TEST_F(Keys, ThePlaceOfTheKeyboardOutlastsWhatStoodThere) {
    const auto window = layer(Layer::Popup).add(group());
    button("above", {0, 0}, *window);
    const auto radio = button("answer", {0, 50}, *window), next = button("next page", {0, 100}, *window);
    button("below", {0, 150}, *window);
    // Calls for a new picture and draws it, so that the keyboard meets the scene after the removal
    // and again after the new button.
    const auto draw = [&] { stage.changed(), stage.picture(); };
    press({Qt::Key_Tab, Qt::Key_Tab});
    radio->remove();
    draw();
    button("answer, drawn anew", {0, 50}, *window);
    draw();
    // The old node is gone, but a button stands at the same place, so Space presses that one. Tab
    // then leads to "next page".
    press({Qt::Key_Space, Qt::Key_Tab});
    EXPECT_THAT(news(), ElementsAre("answer, drawn anew"));
    // The marked button turns grey under the mark. Tab must go on from its place to "below"
    // instead of starting over at "above".
    next->set(Prop::Alpha, .3);
    press({Qt::Key_Tab, Qt::Key_Space});
    EXPECT_THAT(news(), ElementsAre("below"));
}

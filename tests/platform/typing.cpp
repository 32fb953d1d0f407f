/*
 * Checks text inputs by sending them keys, touches and input method events. The fixture's add
 * makes an input that writes its changes into heard; type and key go straight to KeyFocus, which
 * passes them to whichever input has the keyboard, and textFocus shows whether there is one. The
 * tests cover how the keyboard is gained, passed on and lost, what gets selected on the way in,
 * and what a change does to caret, undo and clipboard.
 */
#include <QClipboard>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>

#include "StageTest.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/keys/TextFocus.h"
#include "platform/inside/sys/Outside.h"
#include "platform/widgets.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Typing : StageTest {
    sys::Outside outside;

    std::shared_ptr<Input> add(InputOptions options) {
        options.size = {200, options.lines ? 80. : 24.};
        // The test's own handler is copied into the new one before the option is overwritten. A
        // change is noted first and handed on afterwards, so changes made by that handler come
        // later in the list.
        options.onChange = [this, change = options.onChange](const std::string& text) {
            heard.push_back("now " + text);
            if (change) change(text);
        };
        return scene.add(input(options));
    }
    static bool key(int key, const char* text = "", Qt::KeyboardModifiers modifiers = {}) {
        QKeyEvent event(QEvent::KeyPress, key, modifiers, text);
        return KeyFocus::get().deliver(event);
    }
    static void type(const char* text) {
        // Letters go one by one with no key code, so the text of the event alone counts. A sign
        // that needs two UTF-16 units would be torn apart here.
        for (const QChar letter : QString(text)) key(0, QString(letter).toUtf8());
    }
};

TEST_F(Typing, ReplacesAProposalUntilItHasBeenChanged) {
    const auto name = add({.text = "Event #3", .isProposal = true});
    name->focus();
    type("Cup");
    EXPECT_EQ(name->text(), "Cup");
    clearFocus();
    // Once changed, the text is no proposal any more: the caret stands at its end, and the s is
    // added.
    name->focus();
    type("s");
    EXPECT_EQ(name->text(), "Cups");
}

TEST_F(Typing, GoesToTheInputThatWasTouchedLast) {
    const auto first = add({.at = {0, 0, TopLeft}, .onBegan = says("first"), .onEnded = says("first ended")});
    const auto second = add({.at = {0, 50, TopLeft}, .text = "Robin Hood", .onBegan = says("second")});
    EXPECT_EQ(textFocus(), nullptr);
    tap({10, 10});
    type("é");
    tap({300, 300});
    type("a");
    EXPECT_THAT(news(), ElementsAre("first", "now é", "now éa"))
        << "a touch elsewhere does not take the keyboard";

    // The touch lies left of the first letter, so the caret goes before it.
    tap({5, 62});
    type("-");
    EXPECT_THAT(news(), ElementsAre("first ended", "second", "now -Robin Hood")) << "where it was touched";
    clearFocus();
    EXPECT_EQ(textFocus(), nullptr);
    EXPECT_EQ(first->text(), "éa");

    first->focus();
    const NodeRef hidden = scene.children().front();
    // The group is on no stage. The input loses the keyboard there and has it again once it is
    // back in the scene, without another call of focus.
    group()->insert(hidden);
    EXPECT_EQ(textFocus(), nullptr) << "nobody writes what cannot be seen";
    scene.add(hidden);
    EXPECT_NE(textFocus(), nullptr);
    scenes.showOverlay([] { return std::make_shared<Scene>(); });
    EXPECT_EQ(textFocus(), nullptr) << "an overlay is modal";
    scenes.hideOverlay();
    EXPECT_NE(textFocus(), nullptr);
    // What was heard so far is dropped, so that the check below would catch an end reported by the
    // removal.
    news();
    first->remove();
    EXPECT_EQ(textFocus(), nullptr);
    EXPECT_THAT(news(), IsEmpty()) << "an end without words";
}

TEST_F(Typing, WhatIsTooLongIsReadFromItsBeginning) {
    const auto field = add({.at = {0, 0, TopLeft}, .text = std::string(100, 'a')});
    tap({5, 12});
    type("-");
    clearFocus();
    // The pause keeps the next tap from counting as the second of two, which would select instead
    // of placing the caret.
    run.advance(1000);
    tap({5, 12});
    type("+");
    EXPECT_THAT(field->text(), testing::StartsWith("+-a"));
    clearFocus();
    // Given the focus by code, without a touch, the caret goes to the end.
    field->focus();
    type("!");
    EXPECT_THAT(field->text(), testing::EndsWith("a!"));
}

TEST_F(Typing, ATextMayBeReplacedWhileItChanges) {
    std::shared_ptr<Input> name;
    // The handler cuts the text to four letters while the change is being reported. Replacing it
    // from code is not reported again, so abcde is followed by abc from the backspace and not by
    // another abcd.
    name = add({.text = "abc", .onChange = [&](const std::string& text) { name->text(text.substr(0, 4)); }});
    name->focus();
    type("de");
    key(Qt::Key_Backspace);
    type("x");
    EXPECT_EQ(name->text(), "abcx");
    EXPECT_THAT(news(), ElementsAre("now abcd", "now abcde", "now abc", "now abcx"));
}

TEST_F(Typing, AccentsArriveThroughTheInputMethod) {
    const auto name = add({});
    name->focus();
    // An accent still waiting for its letter is no change of the text; what the input method
    // commits is.
    QInputMethodEvent waiting("´", {}), done;
    textFocus()->event(waiting);
    EXPECT_THAT(news(), IsEmpty());
    done.setCommitString("é");
    textFocus()->event(done);
    EXPECT_THAT(news(), ElementsAre("now é"));
}

TEST_F(Typing, ReturnEndsALineOrIsReported) {
    const auto search = add({.onReturn = says("return")});
    search->focus();
    EXPECT_TRUE(key(Qt::Key_Return, "\r"));
    EXPECT_THAT(news(), ElementsAre("return"));
    // With several lines, Return writes a line break unless the input has an onReturn, which then
    // takes its place.
    add({.lines = true})->focus();
    key(Qt::Key_Return, "\r");
    type("a");
    EXPECT_THAT(news(), ElementsAre("now \n", "now \na"));
    add({.lines = true, .onReturn = says("return")})->focus();
    key(Qt::Key_Return, "\r");
    EXPECT_THAT(news(), ElementsAre("return"));
}

TEST_F(Typing, TabLeadsToTheNextInput) {
    const auto name = add({.at = {0, 50, TopLeft}}), hidden = add({}),
               notes = add({.at = {0, 100, TopLeft}, .lines = true});
    hidden->visible(false);
    name->focus();
    // Tab goes from name to notes and then round to name again, passing over the hidden one;
    // Backtab leads back to notes. Even an input with lines does not take the tab as text.
    for (const int tab : {Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Backtab}) {
        EXPECT_TRUE(key(tab, "\t"));
        type("a");
    }
    EXPECT_EQ(name->text(), "a");
    EXPECT_EQ(notes->text(), "aa");
}

TEST_F(Typing, ADragOrASecondTapSelects) {
    for (const bool lines : {false, true}) {
        SCOPED_TRACE(lines);
        const auto field = add({.at = {0, 0, TopLeft}, .text = "wind left", .lines = lines});
        // The drag starts behind the text and goes back to its beginning, so the whole text is
        // selected and the letter replaces it.
        drag({150, 12}, {1, 12});
        type("a");
        EXPECT_EQ(field->text(), "a");
        field->text("wind left");
        run.advance(1000);
        tap({10, 12});
        // Two taps in quick succession select the word under them, here wind, and leave the rest.
        tap({10, 12});
        type("b");
        EXPECT_EQ(field->text(), "b left");
        field->remove();
    }
}

TEST_F(Typing, ASecretIsNeverReadable) {
    // Anything left in the clipboard from before would be pasted below and heard as a change.
    QGuiApplication::clipboard()->clear();
    const auto secret = add({.at = {0, 0, TopLeft}, .text = "pass", .keyboard = Keyboard::Masked});
    secret->focus();
    type("word");
    EXPECT_EQ(secret->text(), "word") << "a new one takes the place of the old, which nobody can read";
    EXPECT_THAT(texts(),
                ElementsAre(testing::AllOf(testing::StartsWith("●"), testing::Not(testing::HasSubstr("s")))));
    key(Qt::Key_A, "", Qt::ControlModifier);
    key(Qt::Key_C, "", Qt::ControlModifier);
    // The copied text could show up only in an input that hides nothing, so the paste goes into a
    // plain one.
    add({})->focus();
    news();
    key(Qt::Key_V, "", Qt::ControlModifier);
    EXPECT_THAT(news(), IsEmpty()) << "not even through the clipboard";
}

TEST_F(Typing, ANumberIsTypedAnew) {
    const auto number = add({.at = {0, 0, TopLeft}, .text = "59", .keyboard = Keyboard::Decimal});
    // However the number input is entered, its whole content is selected, so typing replaces 59
    // instead of adding to it.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"opened", [&] { number->focus(); }},
        {"tapped",
         [&] {
             tap({190, 12});
         }},
        {"led to by a key", [&] { key(Qt::Key_Tab, "\t"); }},
    };
    for (const auto& [way, come] : ways) {
        number->text("59");
        come();
        type("6.5");
        EXPECT_EQ(number->text(), "6.5") << way;
        clearFocus();
    }
    number->text("59");
    // A drag makes its own selection, which counts instead of the whole: it takes in the 9 alone,
    // and 4 replaces that.
    drag({190, 12}, {13, 12});
    type("4");
    EXPECT_EQ(number->text(), "54") << "whoever marks a digit means that one";
}

TEST_F(Typing, AfterReturnNothingLandsWhereNobodyLooks) {
    // Notes is added first but stands lowest. The order of Return and Tab follows the places on
    // the stage: name, mark, notes.
    const auto notes = add({.at = {0, 100, TopLeft}, .lines = true});
    const auto name = add({.at = {0, 0, TopLeft}}), mark = add({.at = {0, 50, TopLeft}});
    const auto texts = [&] { return name->text() + '|' + mark->text() + '|' + notes->text(); };
    type("4");
    EXPECT_EQ(texts(), "4||") << "nobody has to reach for the mouse first";
    key(Qt::Key_Return, "\r");
    type("5");
    key(Qt::Key_Return, "\r");
    type("6");
    // Notes has several lines, so Return stays in it and breaks the line.
    key(Qt::Key_Return, "\r");
    type("7");
    EXPECT_EQ(texts(), "4|5|6\n7");

    notes->remove();
    // With notes gone, the first Tab leads to name and the second to mark. Return in the last
    // input gives the keyboard up, and unlike at the start, typing does not fall to the first
    // input.
    key(Qt::Key_Tab, "\t");
    key(Qt::Key_Tab, "\t");
    key(Qt::Key_Return, "\r");
    type("8");
    EXPECT_EQ(name->text() + '|' + mark->text(), "4|5") << "there is no next one";
}

TEST_F(Typing, WhatIsRefusedLeavesCaretAndUndoAsTheyWere) {
    const auto fits = [](const std::string& coming, const std::string& rest) {
        // Lets through as much as fits into nine characters beside what remains. The minimum keeps
        // the unsigned difference from wrapping round when the rest is longer than nine.
        return coming.substr(0, 9 - std::min<std::size_t>(9, rest.size()));
    };
    for (const bool lines : {false, true}) {
        SCOPED_TRACE(lines);
        const auto field = add({.at = {0, 0, TopLeft}, .text = "wind left", .lines = lines, .admit = fits});
        field->focus();
        key(Qt::Key_Home);
        // The text is full, so x is refused and the caret stays at the beginning. Delete then
        // makes room for one letter: W goes in where w was, and y is refused.
        type("x");
        key(Qt::Key_Delete);
        type("Wy");
        EXPECT_EQ(field->text(), "Wind left");
        QGuiApplication::clipboard()->setText("calm and sunny");
        key(Qt::Key_A, "", Qt::ControlModifier);
        key(Qt::Key_V, "", Qt::ControlModifier);
        EXPECT_EQ(field->text(), "calm and ");
        // Three steps are undone: the paste, the W and the deletion. The refused letters must have
        // left no steps of their own, or the text would not be back yet.
        for (int undone = 0; undone < 3; ++undone) key(Qt::Key_Z, "", Qt::ControlModifier);
        EXPECT_EQ(field->text(), "wind left");
        field->clear();
        EXPECT_EQ(field->text(), "");
        key(Qt::Key_Z, "", Qt::ControlModifier);
        EXPECT_EQ(field->text(), "wind left");
        field->remove();
    }
}

TEST_F(Typing, TheCaretComesToRest) {
    add({})->focus();
    // After 20 seconds without a key nothing is due any more, so a caret that is left alone does
    // not keep the loop awake.
    run.advance(20000);
    EXPECT_EQ(loop().next(), INFINITY);
}

}  // namespace

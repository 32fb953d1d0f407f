#include <QClipboard>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>

#include "Played.h"
#include "platform/inside/TextFocus.h"
#include "platform/widgets.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Typing : Played {
    std::shared_ptr<Input> add(InputOptions options) {
        options.size = {200, options.lines ? 80. : 24.};
        options.onChange = [this, change = options.onChange](const std::string& text) {
            heard.push_back("now " + text);
            if (change) change(text);
        };
        return scene.add(input(options));
    }
    static bool key(int key, const char* text = "", Qt::KeyboardModifiers modifiers = {}) {
        QKeyEvent event(QEvent::KeyPress, key, modifiers, text);
        return textFocus()->event(event);
    }
    static void type(const char* text) {
        for (const QChar letter : QString(text)) key(0, QString(letter).toUtf8());
    }
};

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

    tap({5, 62});
    type("-");
    EXPECT_THAT(news(), ElementsAre("first ended", "second", "now -Robin Hood")) << "where it was touched";
    clearFocus();
    EXPECT_EQ(textFocus(), nullptr);
    EXPECT_EQ(first->text(), "éa");

    first->focus();
    const NodeRef hidden = scene.children().front();
    group()->insert(hidden);
    EXPECT_EQ(textFocus(), nullptr) << "nobody writes what cannot be seen";
    scene.add(hidden);
    EXPECT_NE(textFocus(), nullptr);
    scenes.showOverlay([] { return std::make_shared<Scene>(); });
    EXPECT_EQ(textFocus(), nullptr) << "an overlay is modal";
    scenes.hideOverlay();
    EXPECT_NE(textFocus(), nullptr);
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
    run.advance(1000);
    tap({5, 12});
    type("+");
    EXPECT_THAT(field->text(), testing::StartsWith("+-a"));
    clearFocus();
    field->focus();
    type("!");
    EXPECT_THAT(field->text(), testing::EndsWith("a!"));
}

TEST_F(Typing, ATextMayBeReplacedWhileItChanges) {
    std::shared_ptr<Input> name;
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
    QInputMethodEvent waiting("´", {}), done;
    textFocus()->event(waiting);
    EXPECT_THAT(news(), IsEmpty());
    done.setCommitString("é");
    textFocus()->event(done);
    EXPECT_THAT(news(), ElementsAre("now é"));
}

TEST_F(Typing, ReturnEndsALineOrIsReported) {
    add({.onReturn = says("return")})->focus();
    EXPECT_TRUE(key(Qt::Key_Return, "\r"));
    EXPECT_THAT(news(), ElementsAre("return"));
    add({.lines = true})->focus();
    key(Qt::Key_Return, "\r");
    type("a");
    EXPECT_THAT(news(), ElementsAre("now \n", "now \na"));
    add({.lines = true, .onReturn = says("return")})->focus();
    key(Qt::Key_Return, "\r");
    EXPECT_THAT(news(), ElementsAre("return"));
    EXPECT_FALSE(key(Qt::Key_Escape)) << "the way back is not for the text";
}

TEST_F(Typing, TabLeadsToTheNextInputOfItsWindow) {
    const auto other = add({.at = {0, 0, TopLeft}});
    const auto popup = layer(Layer::Popup).add(group());
    popup->insert(other);
    const auto name = add({.at = {0, 50, TopLeft}}), hidden = add({}), notes = add({.lines = true});
    hidden->visible(false);
    name->focus();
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
        drag({150, 12}, {1, 12});
        type("a");
        EXPECT_EQ(field->text(), "a");
        field->text("wind left");
        run.advance(1000);
        tap({10, 12});
        tap({10, 12});
        type("b");
        EXPECT_EQ(field->text(), "b left");
        field->remove();
    }
}

TEST_F(Typing, ASecretIsNeverReadable) {
    QGuiApplication::clipboard()->clear();
    const auto secret = add({.at = {0, 0, TopLeft}, .text = "pass", .keyboard = Keyboard::Masked});
    secret->focus();
    type("word");
    EXPECT_EQ(secret->text(), "word") << "a new one takes the place of the old, which nobody can read";
    EXPECT_THAT(texts(),
                ElementsAre(testing::AllOf(testing::StartsWith("●"), testing::Not(testing::HasSubstr("s")))));
    key(Qt::Key_A, "", Qt::ControlModifier);
    key(Qt::Key_C, "", Qt::ControlModifier);
    add({})->focus();
    news();
    key(Qt::Key_V, "", Qt::ControlModifier);
    EXPECT_THAT(news(), IsEmpty()) << "not even through the clipboard";
}

TEST_F(Typing, ANumberTakesThePlaceOfANought) {
    for (const auto& [before, after] : {std::pair{"0", "7"}, {"0.5", "0.57"}, {"10", "107"}}) {
        const auto number = add({.at = {0, 0, TopLeft}, .text = before, .keyboard = Keyboard::Decimal});
        tap({190, 12});
        type("7");
        EXPECT_EQ(number->text(), after);
        number->remove();
    }
}

TEST_F(Typing, TheCaretComesToRest) {
    add({})->focus();
    run.advance(20000);
    EXPECT_EQ(loop().next(), INFINITY);
}

}  // namespace

/*
 * Opens blocking dialogs of several kinds, works them by touch and keyboard, and compares what
 * their callbacks reported. The fixture's open waits until a dialog has settled, while tests of
 * the first or last moments go to nav().popup or act during the fade. A callback that returns
 * false may keep the dialog open, depending on the button. Reports gather in heard; news() hands
 * them over and empties it, so a check sees what came since the last one.
 */
#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "display/dialogs/choices/XDisplayBlockingDialogCheckboxChoices.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndChoices.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextBox.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextField.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogTime.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogValuePicker.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::_;
using testing::Contains;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

using Dialog = XDisplayBlockingDialog;
using TextField = XDisplayBlockingDialogTextField;

struct Bow {
    int number;
    std::string getDisplayString() const { return "Bow " + std::to_string(number); }
    bool operator==(const Bow&) const = default;
};
std::vector<Bow> bows(int count) {
    std::vector<Bow> all;
    for (int number = 1; number <= count; ++number) all.push_back({number});
    return all;
}

struct Dialogs : Heard, OnScreen {
    template <class Kind>
    Ptr<Kind> open(typename Kind::Options options) {
        // The scene on show owns the dialog. The wait of 1100 lets it finish opening, so that the
        // taps that follow do not meet it half shown.
        const auto dialog = nav().popup<Kind>(nav().showing(), std::move(options));
        advance(1100);
        return dialog;
    }
    auto refuses(const std::string& what) {
        return [this, what] { return heard.push_back(what), false; };
    }
    auto notes() {
        return [this](const std::string& text) { heard.push_back(text); };
    }
    double centreOf(const std::string& what) const { return find(what).value().x + find(what)->w / 2; }
};

}  // namespace

TEST_F(Dialogs, AfterARefusedAnswerTypingGoesOn) {
    open<TextField>({.textValue = "anna", .maxLength = 64, .callOnOk = [this](const std::string& text) {
                         heard.push_back(text);
                         return false;
                     }});
    key("return");
    type("@home");
    press("OK");
    type(".org");
    key("return");
    EXPECT_THAT(heard, ElementsAre("anna", "anna@home", "anna@home.org"));
}

TEST_F(Dialogs, TabLeadsFromATextToTheOkAndOnlyThenToCancel) {
    const auto asked = [this](const std::vector<const char*>& keys) {
        open<TextField>({.callOnOk = [this](const std::string& text) { return heard.push_back(text), true; },
                         .callOnCancel = [this] { return heard.push_back("cancelled"), true; }});
        type("Robin");
        for (const char* each : keys) key(each);
        advance(1100);
    };
    // One tab reaches OK and reports the text; a second moves on to Cancel. Both callbacks return
    // true, so the first dialog is closed before the second opens.
    asked({"tab", "return"});
    asked({"tab", "tab", "return"});
    EXPECT_THAT(heard, ElementsAre("Robin", "cancelled"));
}

TEST_F(Dialogs, EachButtonAsksItsHandlerAndOnlySomeCanBeRefused) {
    struct Case {
        Dialog::Options options;
        std::string button;
        // The middle of the button: one alone is centred at 160, while OK and Cancel together
        // stand 65 to either side of it, at 225 and 95.
        double x;
        // False from the handler keeps the dialog open for OK, Cancel and Yes. No, Approve,
        // Decline, Skip and the close button close it regardless, the last although it shares
        // callOnCancel with Cancel.
        bool stays;
    };
    const auto no = refuses("asked");
    for (const Case& c : std::vector<Case>{
             {{.callOnOk = no}, "OK", 160, true},
             {{.showCancelButton = true, .callOnOk = says("asked")}, "OK", 225, false},
             {{.showCancelButton = true, .callOnOk = no, .callOnCancel = no}, "Cancel", 95, true},
             {{.showOkButton = false, .showCancelButton = true, .callOnOk = no, .callOnCancel = no},
              "Cancel",
              160,
              true},
             {{.callOnYes = no}, "Yes", 95, true},
             {{.callOnNo = no}, "No", 225, false},
             {{.callOnApprove = no}, "Approve", 260, false},
             {{.callOnDecline = no}, "Decline", 60, false},
             {{.callOnSkip = no}, "Skip", 160, false},
             {{.showCloseButton = true, .callOnCancel = no}, "#CLOSE", 275, false}}) {
        SCOPED_TRACE(c.button);
        const auto dialog = open<Dialog>(c.options);
        EXPECT_NEAR(centreOf(c.button), c.x, 1);
        press(c.button);
        EXPECT_THAT(news(), ElementsAre("asked"));
        EXPECT_EQ(nav().isPopupOpen(), c.stays);
        dialog->clean();
        advance(400);
    }
}

TEST_F(Dialogs, AnswerOnceWhateverComesDuringTheFade) {
    const auto dialog = open<Dialog>({.showCancelButton = true,
                                      .showCloseButton = true,
                                      .callOnOk = says("ok"),
                                      .callOnCancel = says("cancel")});
    // Looked up while the dialog is open, since the tap comes when it is already fading.
    const ui::Rect cancel = *find("Cancel");
    tap("OK", 2);
    advance(60);
    EXPECT_EQ(gotThrough, 0) << "the second half of a double tap";
    tapAt({cancel.x + 5, cancel.y + 5});
    EXPECT_GT(gotThrough, 0) << "what lies below takes touches at once";
    // From here on the answer is settled: neither the back key nor a direct call brings a second
    // one, and doCancel still returns true.
    key("back");
    dialog->doOK();
    EXPECT_TRUE(dialog->doCancel());
    dialog->clean();
    advance(400);
    EXPECT_THAT(news(), ElementsAre("ok"));
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Dialogs, BlockFromTheFirstMomentAndNeverForGood) {
    // There is no wait here, unlike in open: the tap and the drag must be stopped while the dialog
    // is still appearing. The tap calls the background callback, the drag does not.
    nav().popup<Dialog>(nav().showing(), {.backgroundTapCallback = says("background")});
    tapAt({160, 200});
    drag({5, 450}, {300, 450}, 20);
    EXPECT_EQ(gotThrough, 0);
    EXPECT_THAT(news(), ElementsAre("background"));

    key("back");
    advance(100);
    // The suspend falls into the fade that the back key began; a fade that never finished would
    // leave the screen blocked.
    suspend();
    advance(5000);
    resume();
    advance(2000);
    EXPECT_FALSE(nav().isPopupOpen());
    tapAt({160, 200});
    EXPECT_GT(gotThrough, 0);
}

TEST_F(Dialogs, AnAnswerGivenJustBeforeASuspendFindsTheDatabaseOpen) {
    open<Dialog>({.callOnOk = [this] { heard.push_back(db().isOpen() ? "open" : "closed"); }});
    tap("OK");
    // Suspending at once gives the callback no time in between, so it must run before the database
    // closes or after it is open again.
    suspend();
    advance(5000);
    resume();
    advance(2000);
    EXPECT_THAT(news(), ElementsAre("open"));
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Dialogs, OneThatClosesWhileItIsBuiltGoesToo) {
    struct Needless : Dialog {
        // clean() runs inside the constructor, before popup has the finished object, and still
        // nothing may be left on the screen.
        explicit Needless(Options options) : Dialog(std::move(options)) { clean(); }
    };
    open<Needless>({});
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Dialogs, BackKeyTakesTheTopmostAndCanBeRefused) {
    open<Dialog>({.callOnCancel = refuses("lower")});
    open<Dialog>({.callOnCancel = says("upper")});
    // The first press closes the upper dialog alone; the second reaches the lower one, whose false
    // keeps it open.
    for (int i = 0; i < 2; ++i) {
        key("back");
        advance(400);
    }
    EXPECT_THAT(news(), ElementsAre("upper", "lower"));
    EXPECT_TRUE(nav().isPopupOpen());
}

TEST_F(Dialogs, KeyboardBelongsToTheNewestOne) {
    const auto askAgain = [this] {
        // Opened from within the callback of the first, so the old field is closing as the new one
        // takes the keyboard.
        nav().popup<TextField>(nav().showing(), {.maxLength = 9, .callOnOk = notes()});
    };
    open<TextField>({.maxLength = 9, .callOnOk = askAgain});
    press("OK");
    type("second");
    key("return");
    advance(400);
    EXPECT_THAT(news(), ElementsAre("second"));

    const auto covered = open<TextField>({});
    open<Dialog>({});
    type("lost");
    EXPECT_EQ(covered->getTextValue(), "");
}

TEST_F(Dialogs, TextIsCutToWholeCharactersAndSaysSo) {
    // The limit counts UTF-8 bytes: " aé" takes 1 + 1 + 2 = 4, and the 3 of 弓 would make 7, so it
    // is dropped whole. The message speaks of the 3 characters that fit, and getTextValue leaves
    // off the leading space.
    const auto dialog = open<TextField>({.textValue = " a", .maxLength = 6});
    type("é弓");
    EXPECT_EQ(dialog->getTextValue(), "aé");
    EXPECT_THAT(sounds(), Contains("badMove"));
    EXPECT_THAT(texts(), Contains(HasSubstr("only 3 characters")));
    advance(2500);
    press("#DELETE");
    type("flèch");
    EXPECT_EQ(dialog->getTextValue(), "flèch");
    // The word flèch fills the 6 bytes, so an x at the front is turned away. Had it come in at the
    // cost of the last letter, the delete would have left flèc.
    key("home");
    type("x");
    key("delete");
    type("\u2028");
    EXPECT_EQ(dialog->getTextValue(), "flèch") << "nothing is cut off at the end, and no line break comes in";
}

TEST_F(Dialogs, ReturnIsOkInEveryKind) {
    const auto isDone = [this](const char* kind) {
        key("return");
        EXPECT_THAT(news(), ElementsAre("ok")) << kind;
        advance(400);
    };
    open<TextField>({.callOnOk = says("ok")});
    isDone("a text");
    open<XDisplayBlockingDialogDate>({.callOnOk = says("ok")});
    isDone("wheels");
    open<XDisplayBlockingDialogRadioChoice<Bow>>({.choices = bows(3), .callOnOk = [this](auto chosen) {
                                                      heard.push_back("ok");
                                                      EXPECT_EQ(chosen, Bow{2});
                                                  }});
    for (const char* press : {"down", "down"}) key(press);
    isDone("choices");
    open<Dialog>({.callOnYes = says("yes"), .callOnNo = says("no")});
    key("return");
    EXPECT_THAT(news(), IsEmpty()) << "a question may destroy something";
}

TEST_F(Dialogs, AWrittenNoteIsNotDroppedInSilence) {
    const auto dialog =
        open<XDisplayBlockingDialogTextBox>({.textValue = "windy", .callOnCancel = says("gone")});
    const auto escape = [this] {
        key("escape");
        advance(400);
    };
    tapAt({250, 130});
    type(", cold");
    // Written text puts a question before the cancelling. Return there means keeping the note; Yes
    // lets it go and calls callOnCancel.
    escape();
    EXPECT_EQ(alert().value().text, tr("dropNote"));
    key("return");
    EXPECT_FALSE(alert());
    EXPECT_EQ(dialog->getTextValue(), "windy, cold");
    escape();
    answer("Yes");
    EXPECT_THAT(news(), ElementsAre("gone"));

    open<XDisplayBlockingDialogTextBox>({.textValue = "windy", .callOnCancel = says("gone")});
    escape();
    EXPECT_THAT(news(), ElementsAre("gone")) << "nothing has been written";
}

TEST_F(Dialogs, TextWithoutLimitTakesAnyLength) {
    const std::string lengthy(300, 'x');
    open<TextField>({.callOnOk = notes()});
    type(lengthy);
    press("OK");

    open<XDisplayBlockingDialogTextBox>({.textValue = "one", .callOnOk = notes()});
    tapAt({250, 130});
    // In the text box return starts a new line rather than answering, and the space after "two" is
    // trimmed from the result.
    key("return");
    type("two ");
    press("OK");
    EXPECT_THAT(news(), ElementsAre(lengthy, "one\ntwo"));
}

TEST_F(Dialogs, NameAndDescriptionHaveTheirOwnLimits) {
    open<XDisplayBlockingDialogNameAndDescription>({.callOnOk = [this](const auto& texts) {
        heard = {texts.name, texts.description};
    }});
    type(std::string(70, 'n'));
    advance(2500);
    tapAt({160, 180});
    type(std::string(130, 'd'));
    advance(2500);
    press("OK");
    EXPECT_THAT(news(), ElementsAre(std::string(64, 'n'), std::string(128, 'd')));
}

TEST_F(Dialogs, EditFieldStaysOpenUntilTheTextWillDo) {
    const auto needsAt = [](const std::string& text) -> std::optional<std::string> {
        if (text.find('@') == std::string::npos) return "No address";
        return {};
    };
    const auto edit = [this](utilsEdit::Field field) {
        utilsEdit::editField(nav().showing(), std::move(field));
        advance(400);
    };
    // Blanks alone count as empty, and that is checked before validate, or "No address" would come
    // first. Each alert leaves the field open for another try.
    edit({.value = "  ", .callback = notes(), .validate = needsAt});
    press("OK");
    EXPECT_EQ(alert().value().text, "This cannot be left empty.");
    answer("OK");
    press("#DELETE");
    type("a");
    press("OK");
    EXPECT_EQ(alert().value().text, "No address");
    answer("OK");
    press("#DELETE");
    type("a@b ");
    press("OK");

    edit({.callback = notes(), .emptyOk = true});
    press("OK");
    edit({.value = "kept", .callback = notes()});
    press("Cancel");
    EXPECT_THAT(news(), ElementsAre("a@b", ""));
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Dialogs, DateOffersItsPresetWhateverTheYear) {
    using Day = utilsDate::LocalTime;
    const int thisYear = utilsDate::localTime(Clock::epoch()).year;
    struct Case {
        std::optional<Day> preset;
        int minYear;
        Day shown;
    };
    // A day beyond its month is brought back to the last one: 31 February 2023 becomes the 28th,
    // and 30 February 2020 the 29th in a leap year. A preset before minYear stays as it is. Values
    // out of range are clamped field by field, here to 9999, 12 and 1. Without a preset the date
    // is 15 June, of 1980 for a minYear of 1920 and of 2001 for 2000.
    for (const Case& c :
         {Case{Day{2023, 2, 31}, 2000, {2023, 2, 28}}, Case{Day{2020, 2, 30}, 2000, {2020, 2, 29}},
          Case{Day{1995, 12, 1}, 2000, {1995, 12, 1}}, Case{Day{2090, 1, 9}, 2000, {2090, 1, 9}},
          Case{Day{2'000'000'000, 13, 0}, 2000, {9999, 12, 1}}, Case{{}, 1920, {1980, 6, 15}},
          Case{{}, 2000, {2001, 6, 15}}}) {
        const auto dialog = open<XDisplayBlockingDialogDate>({.dateValue = c.preset, .minYear = c.minYear});
        EXPECT_THAT(dialog->getDate(), FieldsAre(c.shown.year, c.shown.month, c.shown.day, _, _, _));
        press("Cancel");
    }

    Day chosen;
    open<XDisplayBlockingDialogDate>(
        {.dateValue = Day{thisYear, 3, 15}, .callOnOk = [&](Day day) { chosen = day; }});
    for (const std::string& what : {std::string("April"), std::string("14"), std::to_string(thisYear + 1)})
        press(what);
    EXPECT_FALSE(find(std::to_string(thisYear + 2)));
    press("OK");
    EXPECT_THAT(chosen, FieldsAre(thisYear + 1, 4, 14, _, _, _));
    const auto dialog = open<XDisplayBlockingDialogDate>({.dateValue = Day{thisYear, 3, 15, 7, 5, 59}});
    EXPECT_THAT(dialog->getDate(), FieldsAre(thisYear, 3, 15, 7, 5, 59))
        << "the day stays, and so does its time";
}

TEST_F(Dialogs, TimeAndValueAreWhatTheWheelsShow) {
    const auto time =
        open<XDisplayBlockingDialogTime>({.dateValue = utilsDate::LocalTime{2026, 3, 6, 7, 5, 59}});
    // The date is carried through, but the seconds drop from 59 to 0.
    press("6 Min");
    EXPECT_THAT(time->getTime(), FieldsAre(2026, 3, 6, 7, 6, 0));

    using Picker = XDisplayBlockingDialogValuePicker;
    // Choices count from one. Of two equal ones the last is taken, hence 3, and an unknown preset
    // falls back to the first.
    EXPECT_EQ(open<Picker>({.choices = {"a", "b", "a"}, .currentChoice = "a"})->getChoice(), 3);
    EXPECT_EQ(open<Picker>({.choices = {"a", "b"}, .currentChoice = "gone"})->getChoice(), 1);
}

TEST_F(Dialogs, RadiosGiveTheLastPressedElseThePreset) {
    using Radios = XDisplayBlockingDialogRadioChoice<Bow>;
    EXPECT_EQ(open<Radios>({.choices = {}})->getChoice(), std::nullopt);
    // A preset that is not among the choices is still given back while nothing is pressed.
    EXPECT_EQ(open<Radios>({.choices = bows(2), .currentChoice = Bow{7}})->getChoice(), Bow{7});
    ui::layer(ui::Layer::Popup).clear();

    std::optional<Bow> chosen;
    open<Radios>({.choices = bows(5), .currentChoice = Bow{3}, .callOnOk = [&](auto bow) { chosen = bow; }});
    press("Bow 4");
    const ui::Rect label = *find("Bow 5");
    // The radio itself lies 19 to the left of its label and must work like the text.
    tapAt({label.x - 19, label.y + label.h / 2});
    press("OK");
    EXPECT_EQ(chosen, Bow{5});

    const auto named = open<XDisplayBlockingDialogNameAndChoices<Bow>>({.choices = bows(6)});
    type("Mine");
    press("Bow 6");
    EXPECT_EQ(named->getTextValue(), "Mine");
    EXPECT_EQ(named->getChoice(), Bow{6});
}

TEST_F(Dialogs, ManyRadiosOpenAtTheCurrentChoice) {
    open<XDisplayBlockingDialogRadioChoice<Bow>>({.choices = bows(40), .currentChoice = Bow{25}});
    EXPECT_TRUE(find("Bow 24") && find("Bow 25") && find("Bow 26"));
}

TEST_F(Dialogs, ManyRadiosScrollWithoutChoosing) {
    const auto dialog = open<XDisplayBlockingDialogRadioChoice<Bow>>({.choices = bows(14)});
    EXPECT_FALSE(find("Bow 14"));
    // The quick drag sets the list moving, and the tap that stops it must not choose the row
    // beneath.
    drag({160, 200}, {160, 150}, 50);
    advance(30);
    tapAt({160, 200});  // stops it
    drag({160, 350}, {160, 70});
    advance(2000);
    EXPECT_EQ(dialog->getChoice(), std::nullopt);
    press("Bow 14");
    EXPECT_EQ(dialog->getChoice(), Bow{14});
    press("OK");
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Dialogs, CheckboxesGiveWhatIsTickedInTheOrderOfTheRows) {
    // Bow 9 has no row and so drops out. Pressing 1 ticks it and pressing 2 unticks it, which
    // leaves 1 and 4 in row order.
    const auto dialog = open<XDisplayBlockingDialogScrollingCheckboxes<Bow>>(
        {.choices = bows(4), .currentChoices = {{9}, {4}, {2}}});
    press("Bow 1");
    press("Bow 2");
    EXPECT_THAT(dialog->getChoices(), ElementsAre(Bow{1}, Bow{4}));
    press("#SELECTALL");
    EXPECT_EQ(dialog->getChoices(), bows(4));
    press("#SELECTALLNOT");
    EXPECT_THAT(dialog->getChoices(), IsEmpty());
}

/*
 * Runs the chooser with two bows and a card constructor that counts its calls. Choosing goes
 * through onReselect, which reads the selection and then removes the chooser from within its own
 * callback. The constructor for a new item merely hands its answer function to the test, so the
 * test decides when, how often and with what to answer.
 */
#include "display/cards/XDWidgetSelectItem.h"

#include <gmock/gmock.h>

#include "support/Cards.h"
#include "support/OnScreen.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Bow = Ptr<std::string>;
using Chooser = XDWidgetSelectItem<Bow>;

struct SelectItem : testing::Test, OnScreen {
    void showChooser(std::optional<Bow> current, std::string newTitle) {
        chooser = show<Chooser>({.maxWidth = 300,
                                 .maxHeight = 140,
                                 .dataObjects = bows,
                                 .pickerItemConstructor =
                                     [this](const Bow& bow, const XDPickerItem::Options& card) {
                                         ++cardsMade;
                                         return std::make_shared<TitleCard>(*bow, card);
                                     },
                                 .onReselect =
                                     [this] {
                                         chosen = chooser->getSelectedItem();
                                         chooser->remove();
                                     },
                                 .currentChoice = current,
                                 .newDataItemTitle = newTitle,
                                 .newDataItemConstructor = [this](Chooser::Done answer) { done = answer; }});
        advance(800);
    }

    const std::vector<Bow> bows{std::make_shared<std::string>("Recurve"),
                                std::make_shared<std::string>("Compound")};
    Ptr<Chooser> chooser;
    Chooser::Done done;
    std::optional<Bow> chosen;
    int cardsMade = 0;
};

}  // namespace

TEST_F(SelectItem, ADoubleTapChoosesAndMayCloseIt) {
    showChooser({}, "");
    // An empty title for new items leaves out the button for adding one.
    EXPECT_FALSE(find("#PLUS"));
    EXPECT_FALSE(chooser->getSelectedItem());
    EXPECT_THAT(sounds(), IsEmpty());
    tap("Compound", 2);
    EXPECT_EQ(chosen, bows[1]);
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(SelectItem, ANewOneIsListedSelectedAndBroughtIntoViewUnlessItComesTooLate) {
    showChooser(bows[0], "New bow");
    tap("New bow");
    // Neither a missing answer nor a null bow adds a card or moves the selection.
    done(std::nullopt);
    done(Bow());
    EXPECT_EQ(chooser->getSelectedItem(), bows[0]);

    const Bow made = std::make_shared<std::string>("Longbow");
    done(made);
    advance(2000);
    EXPECT_EQ(chooser->getSelectedItem(), made);
    EXPECT_TRUE(find("Longbow"));

    // The late answers come first with the chooser removed but still held, then after the fixture
    // has let go of it.
    chooser->remove();
    done(made);
    chooser = nullptr;
    advance(100);
    done(made);
    // Two bows and the Longbow make three cards, so the late answers built none.
    EXPECT_EQ(cardsMade, 3);
}

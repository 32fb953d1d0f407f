/*
 * Checks behaviour that cards and panels of a table share: the check box of an archer's row, the
 * shield that refuses touches, the look of a selection under a warning and the hooks of a panel.
 * The tests drive one object through a sequence of calls and compare what it reported or how it
 * looks.
 */
#include "display/cards/XDisplayCardArcherMini.h"
#include "display/panels/XDisplayPanelAbstract.h"
#include "model/people/XLogicUser.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::Contains, testing::ElementsAre;

namespace {

struct TableCards : Heard, OnScreen {
    Ptr<XDisplayCardArcherMini> archerRow() {
        return show<XDisplayCardArcherMini>(
            {.archer = fetchCurrentUser(),
             .width = 300,
             .height = 36,
             .includeCheckbox = true,
             .includeArcher = true,
             .selectionChangeAction = [this](const Ptr<XLogicUser>& archer, bool isIn) {
                 EXPECT_EQ(archer, fetchCurrentUser());
                 heard.push_back(isIn ? "in" : "out");
             }});
    }
};

TEST_F(TableCards, TheBoxOfAnArcherReportsEachPressButNoneThroughTheShield) {
    const auto card = archerRow();
    const ui::Point box{16, 16};
    tapAt(box);
    card->raiseNoTouchShield();
    card->startSpinner();
    tapAt(box);
    EXPECT_THAT(sounds(), Contains("badMove"));
    // Shield and spinner were both raised, and after these two calls the box must answer again.
    card->stopSpinner();
    card->stopSpinner();
    tapAt(box);
    // The box starts ticked, so the first press reports "out". Had the refused press changed it
    // unseen, the last one would report "out" again.
    EXPECT_THAT(heard, ElementsAre("out", "in"));
}

TEST_F(TableCards, AWarningDimsTheSelectionWhicheverCameFirst) {
    const auto card = archerRow();
    const ui::NodeRef selection = card->children().front();
    card->setWarning(true);
    card->setSelected(true);
    EXPECT_TRUE(selection->visible());
    EXPECT_EQ(selection->get(ui::Prop::Alpha), .2);
    card->setWarning(false);
    EXPECT_EQ(selection->get(ui::Prop::Alpha), 1);
    // The warning now comes after the selection, and the result must be the same .2 as before.
    card->setWarning(true);
    EXPECT_EQ(selection->get(ui::Prop::Alpha), .2);
}

TEST_F(TableCards, APanelHearsOfEveryStateButOnlyOfChangesOfVisibility) {
    struct Panel final : XDisplayPanelAbstract<char> {
        Panel() : XDisplayPanelAbstract({100, 100}) {}
        // Adds the state before and the state now, with '-' for none: 'a', 'b', 'b' gives "-a ab
        // bb ", so setting the same state again is told too.
        void updateForStateChange() override { story += {priorState().value_or('-'), *state(), ' '}; }
        void _onShow() override { story += "show "; }
        void _onHide() override { story += "hide "; }
        std::string story;
    };
    const auto panel = page->appendItem(std::make_shared<Panel>());
    for (const char state : {'a', 'b', 'b'}) panel->setState(state);
    // The panel starts out visible, so the first call and the repeated false are silent, which
    // leaves "hide show ".
    for (const bool isVisible : {true, false, false, true}) panel->setVisibility(isVisible);
    EXPECT_EQ(panel->story, "-a ab bb hide show ");
}

}  // namespace

/*
 * Goes through the first set-up as a thumb would: turnTo() fills in each page before the wanted
 * one and presses the arrow, and passAll() does so up to page 4 and finishes. Both count on page 0
 * being shown.
 */
#include "support/firstPages.h"

#include "base/tr.h"
#include "data/enums.h"

// Any page but 0, 1 and 2 is left as it is, so turnTo() just moves on from page 3.
void firstPages::fillPage(Handset& hand, int page) {
    if (page == 0) {
        fillIn(hand, "#NAME", "Robin");
        hand.press({"#SKILL_LEVEL", getDisplayString(XEnumSkillLevel::INTERMEDIATE), tr("ok")});
    } else if (page == 1) {
        fillIn(hand, "#NAME", "Yew");
        hand.press(
            {getDisplayString(XEnumBowType::LONGBOW), getDisplayString(XEnumHandednessType::LEFT_HANDED)});
    } else if (page == 2) {
        fillIn(hand, "#NAME", "Cedars");
        hand.press(tr("db_shaft_genericSkinny"));
    }
}

void firstPages::turnTo(Handset& hand, int page) {
    for (int before = 0; before < page; ++before) {
        fillPage(hand, before);
        hand.press("#ARROW_RIGHT");
    }
}

void firstPages::passAll(Handset& hand) {
    turnTo(hand, 4);
    hand.press("#FINISH");
}

/*
 * Fills a column with the cards used as table rows, one for each state worth seeing: overlong
 * text, selected, warning, both together, shielded and busy. Archer cards with and without a check
 * box and an editable category follow.
 */
#include "display/cards/XDisplayCardArcherMini.h"
#include "display/cards/XDisplayCardEditableCategory.h"
#include "display/cards/XDisplayCardSimpleListing.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicUser.h"

namespace {

const Page tableCards("tableCards", [](Sheet& sheet) {
    // Returns the appended card so that a state can be set in the same statement. It captures the
    // sheet by reference, which is fine as it is called only within this page function.
    const auto listing = [&](const std::string& name, const std::string& description = {}) {
        return sheet.column->appendItem<XDisplayCardSimpleListing>(
            {.width = Sheet::width, .name = name, .description = description});
    };
    sheet.heading("Cards in the rows of a table");
    listing("A name that is far too long for its row, and more",
            "And a description\nof two lines that does not fit either, by a long way");
    listing("Selected", "6 arrows at 70 m")->setSelected(true);
    listing("Warning")->setWarning(true);
    // Kept in a variable because two states are set on the one card, to show how they combine.
    const auto both = listing("Selected, warning");
    both->setSelected(true);
    both->setWarning(true);
    listing("Shielded")->raiseNoTouchShield();
    listing("Busy")->startSpinner();
    for (const bool hasBox : {false, true})
        sheet.column->appendItem<XDisplayCardArcherMini>({.archer = fetchCurrentUser(),
                                                          .width = Sheet::width,
                                                          .height = 36,
                                                          .includeCheckbox = hasBox,
                                                          .includeArcher = true});
    sheet.column->appendItem<XDisplayCardEditableCategory>(
        {.width = Sheet::width, .height = 32, .name = "Club night"});
});

}  // namespace

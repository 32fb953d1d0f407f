/*
 * Renames a category through the dialog that a tap on its card opens, once with the card in place
 * and once after it was removed.
 */
#include "display/cards/XDisplayCardEditableCategory.h"

#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::ElementsAre;

namespace {

struct EditableCategory : Heard, OnScreen {};

TEST_F(EditableCategory, TakesANewNameAlsoWhenItsRowIsGone) {
    const auto card = show<XDisplayCardEditableCategory>(
        {.width = 200, .height = 30, .name = "Club", .onChange = [this](const std::string& name) {
             heard.push_back(name);
         }});
    const auto append = [&](const std::string& more, bool isGone) {
        tapAt({10, 10});
        advance(1000);
        // The card leaves the screen while its dialog is still open, yet OK must deliver the name
        // through onChange. The typed text is added to the current name, so "Club night" becomes
        // "Club nights".
        if (isGone) card->remove();
        type(more);
        tap("OK");
        advance(1000);
    };
    append(" night", false);
    EXPECT_THAT(texts(), ElementsAre("Club night"));
    append("s", true);
    EXPECT_THAT(heard, ElementsAre("Club night", "Club nights"));
}

}  // namespace

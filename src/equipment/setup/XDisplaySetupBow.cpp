/*
 * Lays out a title, a hint, a name row and the bow choices, then answers from them whether the
 * input is complete and whether leaving would lose any.
 */
#include "equipment/setup/XDisplaySetupBow.h"

#include "base/tr.h"
#include "model/equipment/XLogicBow.h"

XDisplaySetupBow::XDisplaySetupBow(const Options& options) : SetupForm(options.maxWidth) {
    addTitle(tr("xdSetupBow_Title"));
    explainChoice(tr("xdSetupBow_Splaination"));
    addNameRow(tr("bowName"), bowName_, XLogicBow::isBowNameValid);
    choices_ =
        appendItem<equipment::BowChoices>({.maxWidth = width_ - 2 * margin}, {.x = margin, .y = filled_});
}

bool XDisplaySetupBow::isValid() {
    // The chain stops at the first missing answer, so the later require calls are not made.
    return require(!bowName_.empty(), tr("bowName")) &&
           require(currentBowType().has_value(), tr("sceneSetupMenuBowType")) &&
           require(currentHandednessType().has_value(), tr("bowHandedness"));
}

std::optional<std::string> XDisplaySetupBow::unsaved() const {
    // A single answer, such as a name without a bow type, already counts as unsaved.
    const bool isEmpty = bowName_.empty() && !currentBowType() && !currentHandednessType();
    return isEmpty ? std::nullopt : std::optional(tr("xdSetupBow_Title"));
}

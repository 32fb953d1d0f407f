/*
 * Gives the set-up pages their common layout and their checks for names and required values. The
 * add methods place parts at filled_ and move it down, so the order of the calls is the order on
 * the page; addLabel is the exception and takes its own position.
 */
#include "equipment/setup/SetupForm.h"

#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "display/dialogs/text/utilsEdit.h"

namespace equipment {

void SetupForm::addTitle(const std::string& text) {
    constexpr double arrowRoom = 55;
    appendItem<XDText>({.text = text,
                        .x = width_ / 2,
                        .font = BoldFontName,
                        .fontSize = 18,
                        .align = ui::Align::Centre,
                        .color = "VERY_DARK_ORANGE",
                        .scalingToWidthX = width_ - 2 * arrowRoom,
                        .embossed = true});
    // Sets the position instead of adding to it, so the title must come before the other parts.
    filled_ = 30;
}

void SetupForm::addExplanation(const std::string& text) {
    const auto paragraph = add(
        newSplaination({.text = text, .at = {margin, filled_, ui::TopLeft}, .width = width_ - 2 * margin}));
    // A paragraph 40 high that begins at 30 puts the next part at 30 + 40 + 6 = 76.
    filled_ += paragraph->size().h + 6;
}

// Coaches have no equipment.
void SetupForm::explainChoice(const std::string& text) {
    addExplanation(edition() == Edition::Archer ? text + ' ' + tr("xdSetup_choicesStay") : text);
}

void SetupForm::addLabel(const std::string& text, double middle) {
    add(EntryRow::newLabel(text, middle));
}

Ptr<XDisplayMockTextEntry> SetupForm::addRow(const EntryRow::Options& row) {
    // Takes the old position for this row and moves filled_ on by one row height in the same step.
    const double top = std::exchange(filled_, filled_ + EntryRow::height);
    return appendItem<EntryRow>(row, {.y = top})->entry;
}

// The closures hold `name` by reference and run long after this call, so it must live as long as
// the form. A form can have only one such row, as nameEntry_ holds a single entry.
void SetupForm::addNameRow(const std::string& label, std::string& name, NameCheck* isFree) {
    const auto take = [this, &name, isFree](const std::string& text) {
        // The name is stored and shown before the check, so a taken name stays; an empty result
        // from isFree means taken.
        nameEntry_->setText(name = text);
        if (!isFree(name, {})) notices().transientWarning(tr("xdSetup_nameTaken"), 2000);
    };
    const auto edit = [this, label, take, &name] {
        utilsEdit::editField(scope_, {.value = name, .title = label, .callback = take});
    };
    nameEntry_ = addRow({.maxWidth = width_, .id = "NAME", .label = label, .isRequired = true, .edit = edit});
    filled_ += 8;
}

bool SetupForm::require(bool isGiven, const std::string& label) {
    if (!isGiven) notices().transientWarning(tr("requiredField", label), 2000, true);
    return isGiven;
}

}  // namespace equipment

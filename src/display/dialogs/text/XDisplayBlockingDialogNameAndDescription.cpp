/*
 * Stacks two labelled text entries, a clearable line for the name and a box of several lines for
 * the description, and answers with both texts. The local `addEntry` places each pair and moves
 * `y` on, so the order of its calls is the order on the screen. The answer reads both entries when
 * it is called, so both must be set by then.
 */
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"

#include "app/look/fonts.h"
#include "base/text/validate.h"
#include "base/tr.h"

XDisplayBlockingDialogNameAndDescription::XDisplayBlockingDialogNameAndDescription(const Options& options)
    : XDisplayBlockingDialog(question(options, 260, [this] {
          return Texts{getName(), getDescription()};
      })) {
    const auto content = std::make_shared<XD>();
    double y = 0;
    // `y` is captured by reference and carries over between calls. With a label 17 high, the
    // name's entry stands at 17 and, being 34 high, puts the next label at 61.
    const auto addEntry = [&](const std::string& label, const TextEntry::Options& entry) {
        const auto text = content->add(ui::text({.text = label,
                                                 .at = {innerWidth() / 2, y, ui::Top},
                                                 .font = ItalicFontName,
                                                 .fontSize = 14,
                                                 .color = "BLACK"}));
        y += text->size().h;
        const auto added = content->appendItem<TextEntry>(entry, {.y = y});
        y += added->size().h + 10;
        return added;
    };
    textField_ = addEntry(tr("name"), {.width = innerWidth(),
                                       .text = options.name,
                                       .isProposal = options.isNameProposed,
                                       .maxLength = validate::maxLengthName,
                                       .inputType = options.inputType});
    editBox_ = addEntry(tr("description"), {.width = innerWidth(),
                                            .kind = TextEntry::lines,
                                            .text = options.description,
                                            .maxLength = validate::maxLengthRoundTypeDescription});
    assertContentGroup(content);
    textField_->focus();
}

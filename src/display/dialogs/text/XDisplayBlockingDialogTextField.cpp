/*
 * Fills the dialog with one clearable line, passes the limit, keyboard and proposal flag on to it,
 * and answers with its trimmed text.
 */
#include "display/dialogs/text/XDisplayBlockingDialogTextField.h"

XDisplayBlockingDialogTextField::XDisplayBlockingDialogTextField(const Options& options)
    : XDisplayBlockingDialog(question(options, 160, [this] { return getTextValue(); })) {
    const auto content = std::make_shared<XD>();
    textField_ = content->appendItem<TextEntry>({.width = innerWidth(),
                                                 .text = options.textValue,
                                                 .isProposal = options.isProposal,
                                                 .maxLength = options.maxLength,
                                                 .inputType = options.inputType},
                                                {.y = 10});
    assertContentGroup(content);
    // The entry gets the focus at once, so that the archer can type without tapping it first.
    textField_->focus();
}

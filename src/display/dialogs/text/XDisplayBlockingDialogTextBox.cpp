/*
 * Fills the dialog with one entry of several lines and sets no `maxLength`, so `TextEntry::admit`
 * neither cuts the text nor joins its lines.
 */
#include "display/dialogs/text/XDisplayBlockingDialogTextBox.h"

XDisplayBlockingDialogTextBox::XDisplayBlockingDialogTextBox(const Options& options)
    : XDisplayBlockingDialog(question(options, 185, [this] { return getTextValue(); })) {
    const auto content = std::make_shared<XD>();
    editBox_ = content->appendItem<TextEntry>(
        {.width = innerWidth(), .kind = TextEntry::lines, .text = options.textValue}, {.y = 10});
    assertContentGroup(content);
}

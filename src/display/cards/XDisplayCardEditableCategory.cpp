/*
 * Shows a centred name with a pencil beside it, and opens a text field for it on a tap or by key.
 * The label itself holds the current name: edit() reads its text and the callback writes it back.
 */
#include "display/cards/XDisplayCardEditableCategory.h"

#include "XDCommon/texts/oneLine.h"
#include "app/Navigation.h"
#include "base/tr.h"
#include "display/dialogs/text/utilsEdit.h"
#include "platform/press.h"

XDisplayCardEditableCategory::XDisplayCardEditableCategory(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}), onChange_(options.onChange) {
    // The pencil's room is kept free on both sides because the name is centred. On a card 200 wide
    // the name may reach from 18 to 182, and the pencil takes 184 to 198.
    constexpr double pencil = 14;
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {cardWidth, cardHeight}, .fill = "TRANSPARENT"}));
    nameTxt_ = appendItem<XDText>({.text = oneLine(options.name),
                                   .x = cardWidth / 2,
                                   .y = cardHeight / 2 - 9,
                                   .font = BoldFontName,
                                   .fontSize = 14,
                                   .align = ui::Align::Centre,
                                   .color = "VERY_DARK_ORANGE",
                                   .scalingToWidthX = cardWidth - 2 * (pencil + 4),
                                   .leeway = {.isName = true}});
    add(ui::image({.file = {"icons/pencil.png"},
                   .at = {cardWidth - 2, cardHeight / 2, ui::Right},
                   .size = ui::Size{pencil, pencil}}));
    onTap([this](const ui::Tap& tap) {
        // The second tap of a double tap has a count of 2 and does not open another field.
        if (tap.count == 1) edit();
        return false;
    });
    ui::onPressKey(*this, [this] { edit(); });
}

// The card may be gone when the new name comes, because a table drops the rows that scroll out of view.
void XDisplayCardEditableCategory::edit() {
    utilsEdit::editField(nav().showing(),
                         {.value = nameTxt_->getText(),
                          .title = tr("sceneListEndsEventName"),
                          .callback = [label = nameTxt_, onChange = onChange_](const std::string& name) {
                              // Label and callback are captured by themselves, without the card,
                              // so both steps work after it has gone.
                              label->setText(name);
                              if (onChange) onChange(name);
                          }});
}

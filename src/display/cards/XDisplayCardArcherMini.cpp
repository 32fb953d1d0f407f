/*
 * Lays out a row from left to right: the optional check box, the picture, then the name scaled to
 * the width that is left. The archer is read once, in the constructor, so a later change of name
 * does not show here.
 */
#include "display/cards/XDisplayCardArcherMini.h"

#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/oneLine.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "model/people/XLogicUser.h"

XDisplayCardArcherMini::XDisplayCardArcherMini(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}) {
    if (options.includeCheckbox) addCheckbox(options);
    const XLogicUser& archer = **options.archer;
    const double x = options.includeCheckbox ? 40 : 2;
    appendItem<XDisplayUserProfileMedia>({.profileMediaUUID = archer.getProfileMediaUUID(), .size = 28},
                                         {.x = x, .y = 2});
    // With a check box on a card 300 wide, the name starts at 75 and may take 221, which leaves 4
    // free on the right.
    appendItem<XDText>({.text = oneLine(archer.getDisplayString()),
                        .x = x + 35,
                        .y = 8,
                        .font = BoldFontName,
                        .fontSize = 16,
                        .scalingToWidthX = cardWidth - x - 39,
                        .leeway = {.isName = true},
                        .embossed = true});
}

void XDisplayCardArcherMini::addCheckbox(const Options& options) {
    // The copied options keep the archer alive for the report. checkbox_ is read only at a press,
    // when it has long been set.
    const auto report = [this, options] {
        if (options.selectionChangeAction) options.selectionChangeAction(options.archer, checkbox_->on());
    };
    checkbox_ = add(ui::toggle({.at = {2, 0, ui::TopLeft}, .on = options.includeArcher, .onPress = report}));
    checkbox_->name = "INCLUDE";
}

/*
 * Builds a form line from a label that ends just before valueLeft and a mock entry that starts
 * there and calls options.edit at a tap. newLabel only returns its node, so other rows can align
 * with these but must add it themselves.
 */
#include "display/rows/EntryRow.h"

#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/tr.h"

EntryRow::EntryRow(const Options& options) : XD({.fixedHeight = height}) {
    constexpr double starRoom = 25;
    add(newLabel(options.label, height / 2));
    // A maxWidth of 300 gives a field of 300 - 110 - 25 = 165, required or not, so fields in a
    // form end alike.
    entry = appendItem<XDisplayMockTextEntry>({.box = {.id = options.id},
                                               .rectWidth = options.maxWidth - valueLeft - starRoom,
                                               .textValue = options.value,
                                               .isRequired = options.isRequired,
                                               .tapCallback = options.edit},
                                              {.x = valueLeft, .y = height / 2});
}

ui::NodeRef EntryRow::newLabel(const std::string& text, double middle) {
    constexpr double left = 10,
                     end = valueLeft - 3;  // room for the blank after the colon, which is not measured
    const auto label = ui::text({.text = tr("labelAndValue", text, ""),
                                 .at = {end, middle, ui::Right},
                                 .font = BoldFontName,
                                 .fontSize = 13,
                                 .align = ui::Align::Right,
                                 .color = "BLACK"});
    // At most 110 - 10 = 100 wide.
    squeeze(*label, valueLeft - left);
    return label;
}

/*
 * Builds a column of labelled switches, then reads and sets them by row number. The switches are
 * stored in the order of the rows passed in, so a row number here is also an index into the
 * caller's list.
 */
#include "display/dialogs/choices/ChoiceRows.h"

#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"

ChoiceRows::ChoiceRows(const std::vector<Row>& rows, bool areRadios, Look look) {
    constexpr double switchSide = 32, labelX = 35, margin = 7;
    for (const Row& row : rows) {
        // The switches made so far give the row number: the third row finds two and starts at 70.
        const double y = pitch * switches_.size();
        const ui::SwitchOptions options{.at = {0, y, ui::TopLeft}, .radio = areRadios};
        const auto toggle = add(ui::toggle(options));
        toggle->on(row.isOn);
        switches_.push_back(toggle);

        const auto label = add(ui::text({.text = oneLine(row.label),
                                         .at = {labelX, y + switchSide / 2, ui::Left},
                                         .font = BoldFontName,
                                         .fontSize = look.fontSize,
                                         .color = "BLACK"}));
        // A row 300 wide leaves 300 - 35 - 7 = 258 for its label.
        squeeze(*label, look.width - labelX - margin, {.height = switchSide, .isName = true});
        add(switchTitleArea(toggle, options, {switchSide, y}, look.width - switchSide));
    }
}

// Gives nothing if no row is on, so that a caller can tell this from a first row at 0.
std::optional<double> ChoiceRows::topOfFirstOn() const {
    for (std::size_t row = 0; row < switches_.size(); ++row)
        if (isOn(row)) return pitch * row;
    return {};
}

void ChoiceRows::setAll(bool isOn) {
    for (const auto& toggle : switches_) toggle->on(isOn);
}

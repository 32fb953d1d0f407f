/*
 * Builds the wheels for the dialogs derived from this class and the number labels for their
 * columns. `addWheel` sets `picker_`, which `row` reads, so it has to run before an answer is
 * asked for.
 */
#include "display/dialogs/wheels/WheelDialog.h"

#include "app/look/fonts.h"
#include "platform/transitions.h"

namespace display {

void WheelDialog::addWheel(std::vector<ui::Column> columns) {
    const auto content = ui::group();
    picker_ = content->add(ui::wheel({.at = {0, 0, ui::TopLeft},
                                      .columns = std::move(columns),
                                      .font = BoldFontName,
                                      .fontSize = fontSize,
                                      .rowHeight = 50}));
    // At this scale the rows of 50 appear 40 high.
    for (const ui::Prop side : {ui::Prop::XScale, ui::Prop::YScale})
        content->set(side, .8);  // to fit the box
    ui::from(scope_, *content, {.alpha = 0, .ms = 1000});
    assertContentGroup(content);
    picker_->focus();
}

// Both ends are included: 0 to 2 with the unit "h" gives "0 h", "1 h", "2 h". If `last` is below
// `first`, the list is empty.
std::vector<std::string> WheelDialog::numbers(int first, int last, const std::string& unit) {
    std::vector<std::string> labels;
    for (int number = first; number <= last; ++number)
        labels.push_back(std::to_string(number) + (unit.empty() ? "" : ' ' + unit));
    return labels;
}

}  // namespace display

/*
 * Lays out one row per choice, with optional pictures on the left, and reports the chosen index
 * when OK is pressed. Cancelling reports nothing.
 */
#include "rounds/choice/options/OptionDialog.h"

#include "display/dialogs/choices/ChoiceRows.h"

namespace rounds {

OptionDialog::OptionDialog(const Options& options)
    : XDisplayBlockingDialog({.title = options.title,
                              .boxHeight = ChoiceRows::pitch * options.choices.size() + 100,
                              .xPadding = 12,
                              .showCancelButton = options.showCancelButton,
                              .callOnOk = [this] { answer(); }}),
      options_(options) {
    constexpr double top = 10;
    const auto content = std::make_shared<XD>();
    std::vector<ChoiceRows::Row> rows;
    double left = 0;
    for (const Choice& choice : options.choices) {
        if (choice.picture) {
            // The row is added only below, so rows.size() is still the index of this choice.
            const double y = top + ChoiceRows::pitch * rows.size();
            content->appendItem(choice.picture, {.x = pictureSize / 2, .y = y + pictureSize / 2});
            // One picture is enough to move all rows: they start at 32 + 4 = 36 and lose that much
            // width, so the labels stay aligned.
            left = pictureSize + 4;
        }
        rows.push_back({choice.label, choice.isCurrent});
    }
    rows_ = std::make_shared<ChoiceRows>(rows, true, ChoiceRows::Look{.width = innerWidth() - left});
    content->appendItem(rows_, {.x = left, .y = top});
    assertContentGroup(content);
}

// Calls the handler for a row that is on; with none on, it is not called.
void OptionDialog::answer() {
    for (std::size_t row = 0; row < options_.choices.size(); ++row)
        if (rows_->isOn(row)) options_.chosen(row);
}

}  // namespace rounds

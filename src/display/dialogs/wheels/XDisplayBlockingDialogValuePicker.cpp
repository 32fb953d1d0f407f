#include "display/dialogs/wheels/XDisplayBlockingDialogValuePicker.h"

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"

using display::WheelDialog;

namespace {

constexpr double usualWidth = 140, greatestWidth = 320, margins = 20;  // of the column

// The wheel makes a long label narrower and smaller. A label that does not fit even at `leastSize` is cut.
std::string labelOf(const std::string& choice) {
    constexpr double leastSize = 14;  // looks like 9 on the curved wheel of the dialog
    const auto label =
        ui::text({.text = oneLine(choice), .font = BoldFontName, .fontSize = smallestFontSize});
    squeeze(*label, (greatestWidth - margins) * smallestFontSize / leastSize, {.isName = true});
    return label->text();
}

ui::Column columnOf(const std::vector<std::string>& choices, const std::string& current) {
    ui::Column column{.width = usualWidth};
    for (const std::string& choice : choices) {
        const std::string& label = column.labels.emplace_back(labelOf(choice));
        const ui::Size own =
            ui::measure({.text = label, .font = BoldFontName, .fontSize = WheelDialog::fontSize});
        column.width = std::clamp(own.w + margins, column.width, greatestWidth);
        if (choice == current) column.start = int(column.labels.size());
    }
    return column;
}

}  // namespace

XDisplayBlockingDialogValuePicker::XDisplayBlockingDialogValuePicker(const Options& options)
    : WheelDialog(options, [this] { return getChoice(); },
                  {columnOf(options.choices, options.currentChoice)}) {}

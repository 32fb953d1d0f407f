#include "display/dialogs/wheels/XDisplayBlockingDialogValuePicker.h"

#include "XDCommon/texts/oneLine.h"

namespace {

ui::Column columnOf(const std::vector<std::string>& choices, const std::string& current) {
    ui::Column column{.width = 140};
    for (const std::string& choice : choices) {
        column.labels.push_back(oneLine(choice));
        if (choice == current) column.start = int(column.labels.size());
    }
    return column;
}

}  // namespace

XDisplayBlockingDialogValuePicker::XDisplayBlockingDialogValuePicker(const Options& options)
    : WheelDialog(options, [this] { return getChoice(); },
                  {columnOf(options.choices, options.currentChoice)}) {}

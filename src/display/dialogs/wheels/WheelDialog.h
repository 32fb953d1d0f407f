#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "platform/widgets.h"

namespace display {

// The base of the dialogs with wheels: for a date, a time or a value.
class WheelDialog : public XDisplayBlockingDialog {
public:
    static constexpr double fontSize = 18;

protected:
    WheelDialog(const auto& options, auto answer, std::vector<ui::Column> columns)
        : XDisplayBlockingDialog(question(options, 320, answer)) {
        addWheel(std::move(columns));
    }

    int row(int column) const { return picker_->row(column); }  // rows count from 1, columns from 0
    static std::vector<std::string> numbers(int first, int last, const std::string& unit = "");

private:
    void addWheel(std::vector<ui::Column>);

    Ptr<ui::Wheel> picker_;
};

}  // namespace display

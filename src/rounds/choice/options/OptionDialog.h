#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"

class ChoiceRows;

namespace rounds {

// Asks for one value of a round's options. Only its buttons close it.
class OptionDialog final : public XDisplayBlockingDialog {
public:
    struct Choice {
        std::string label;
        bool isCurrent;
        ui::NodeRef picture{};  // centred on its origin
    };
    struct Options {
        std::string title;
        std::vector<Choice> choices;
        Handler<const std::size_t&> chosen;  // its index
        bool showCancelButton = false;
    };
    static constexpr double pictureSize = 32;

    explicit OptionDialog(const Options&);
    void doGoBack() override {}

private:
    void answer();

    Options options_;
    Ptr<ChoiceRows> rows_;
};

}  // namespace rounds

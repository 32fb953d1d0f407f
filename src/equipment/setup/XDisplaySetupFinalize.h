#pragma once

#include "equipment/setup/SetupForm.h"

// The last page of the first set-up, with the button that ends it.
class XDisplaySetupFinalize final : public equipment::SetupForm {
public:
    struct Options {
        Required<double> maxWidth;
        std::string splainationText{};
        Required<std::function<void()>> finalizeCallback;
    };
    explicit XDisplaySetupFinalize(const Options&);

private:
    void animateButton(ui::Node&);
};

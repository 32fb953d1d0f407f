#pragma once

#include "app/look/appValues.h"
#include "platform/shapes.h"

namespace toolkit {

// A paragraph that explains a screen or a dialog.
struct SplainationOptions {
    std::string text{};
    ui::Place at{0, 0, ui::TopLeft};
    std::optional<double> width{};  // none: nearly that of the screen
    double fontSize = appValues::SPLAINATION_FONTSIZE;
    ui::Align align = ui::Align::Left;
};

}  // namespace toolkit

std::shared_ptr<ui::Text> newSplaination(toolkit::SplainationOptions);

namespace toolkit {

struct SlidePanelTitleOptions {
    std::string text{};
    double x = 5, y = 5, fontSize = 17;
};

}  // namespace toolkit

std::shared_ptr<ui::Text> newSlidePanelTitle(toolkit::SlidePanelTitleOptions);

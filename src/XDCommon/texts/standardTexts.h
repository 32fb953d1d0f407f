#pragma once

#include "app/look/appValues.h"
#include "platform/shapes.h"

// A paragraph that explains a screen or a dialog.
struct SplainationOptions {
    std::string text{};
    ui::Place at{0, 0, ui::TopLeft};
    std::optional<double> width{};  // none: nearly that of the screen
    double fontSize = appValues::SPLAINATION_FONTSIZE;
    ui::Align align = ui::Align::Left;
};
std::shared_ptr<ui::Text> newSplaination(SplainationOptions);

struct SlidePanelTitleOptions {
    std::string text{};
    double x = 5, y = 5, fontSize = 17;
};
std::shared_ptr<ui::Text> newSlidePanelTitle(SlidePanelTitleOptions);

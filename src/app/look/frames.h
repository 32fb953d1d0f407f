#pragma once

#include <memory>
#include <string>

#include "app/look/appColors.h"
#include "platform/shapes.h"

// The parts that all screens share. The caller adds what `create…` makes; `assert…` adds it itself.

struct PopupFrame {
    std::shared_ptr<ui::Group> frame;  // dims the screen, and holds the panel
    ui::NodeRef topFrame;              // the panel's border, which may lie over the content
};
PopupFrame createPopupFrame(double padding);
ui::NodeRef createBackground();  // paper, over the whole screen

ui::NodeRef createTitleImage(const std::string& imageName);  // top centre: "imgs/menuTitle.png"
ui::NodeRef assertTitleImage(ui::Group& view, const std::string& imageName);  // top right; a name in "imgs"
std::shared_ptr<ui::Text> assertOverlayTitle(ui::Group& view, const std::string& text,
                                             bool darkLetters = false, double fontSize = 20);
std::shared_ptr<ui::Text> assertAnalysisTitle(ui::Group&, const std::string& text);  // squeezed to fit

void onPressAnimation(Scope&, ui::Node& pressed);
app::RowColor nextRowColor(int rowNumber);

double getRealStatusBarHeight();

namespace app {

enum class Orientation { Portrait, Landscape };

}  // namespace app

app::Orientation currentOrientation();

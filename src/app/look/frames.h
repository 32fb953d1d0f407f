#pragma once

#include <memory>
#include <string>

#include "app/look/appColors.h"
#include "platform/shapes.h"

// What gives all screens the same frame. What `create…` makes is the caller's to add; `assert…` adds it.

struct PopupFrame {
    std::shared_ptr<ui::Group> frame;  // dims the screen, and holds the panel
    ui::NodeRef topFrame;              // the panel's border, which may lie over the content
};
PopupFrame createPopupFrame(double padding);
ui::NodeRef createBackground();  // paper, over the whole screen

ui::NodeRef createTitleImage(const std::string& imageName);  // top centre: "imgs/menuTitle.png"
std::shared_ptr<ui::Text> assertAnalysisTitle(ui::Group&, const std::string& text);  // squeezed to fit

void onPressAnimation(Scope&, ui::Node& pressed);
app::RowColor nextRowColor(int rowNumber);

double getRealStatusBarHeight();

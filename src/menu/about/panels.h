#pragma once

#include "platform/Node.h"

// What the tabs of `XDWidgetAbout` show.
namespace menu {

ui::NodeRef createLatestPanelHTML(ui::Size);
ui::NodeRef createAboutPanel(ui::Size);
ui::NodeRef createContactPanel(ui::Size);

}  // namespace menu

#pragma once

#include <map>

#include "XDCommon/buttons/XDButton.h"
#include "display/XDisplayItem.h"
#include "display/cards/trayGeometry.h"

// The drawer of buttons along the top of a selected card. It starts open or closed, as the archer has left
// the last tray of the same name. The buttons stand in the same order on every card.
//
//     selectionGroup().appendItem<XDisplayActionTray>(
//         {.name = "cardEvent", .rowWidth = maxWidth(),
//          .actions = {{"EDIT", rename}, {"DELETE", askToDelete}}});
class XDisplayActionTray final : public XDisplayItem {
public:
    struct Options {
        Required<std::string> name;  // the setting that remembers whether it is open
        double height = 44;          // of one row; there are at most two
        Required<double> rowWidth;
        std::map<std::string, ReleaseAction> actions{};  // by catalogue button; an empty one gets no button
        bool skipCloseOnNoteTap = false;
        std::function<void(const std::string& action)> onActionCallback{};  // just before each action
        int maxPerRow = 6;
        double buttonSize = 36;
        display::TrayAlign align = display::TrayAlign::Right;
        int alwaysShowButtonCount = 0;
        ui::Paint fillColor = ui::Rgba{.8, .8, .8};
    };
    explicit XDisplayActionTray(Options);

    // These do nothing while the tray slides.
    void open();
    void close();

    // A shortcut for the card to place, which also works while the tray is closed. nullptr: the tray does not
    // have this action, or it is too dangerous for a shortcut.
    Ptr<XDButton> buildActionButton(const std::string& action);

private:
    enum class State { Closed, Sliding, Open };

    void buildDrawer(const std::vector<std::string>& actions);
    void slideTo(State);
    void showArrow(State);
    void stopSecondTap(const ui::Touch& first);
    void run(std::string action, const ui::Touch&);

    Options options_;
    State state_;
    display::TrayGeometry geometry_{};
    Ptr<ui::Group> drawer_;
    ui::NodeRef openingArrow_, closingArrow_;
};

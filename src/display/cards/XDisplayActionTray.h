#pragma once

#include <map>

#include "XDCommon/buttons/XDButton.h"
#include "display/XDisplayItem.h"
#include "display/cards/trayGeometry.h"

// The drawer of buttons along the top of a selected card. All trays of one name start open or closed as the
// archer left the last. The buttons stand in an order of their own, the same on every card.
//
//     selectionGroup().appendItem<XDisplayActionTray>(
//         {.name = "cardEvent", .rowWidth = maxWidth(), .actions = {{"EDIT", rename}, {"DELETE",
//         askToDelete}}});
class XDisplayActionTray final : public XDisplayItem {
public:
    struct Options {
        Required<std::string> name;  // its key in the settings
        double height = 44;          // of one row; there are two at most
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

    // Neither while it slides.
    void open();
    void close();

    // A shortcut for the card to place, which also works while the tray is closed; nullptr for an action that
    // it has not, or that should not be one touch away.
    Ptr<XDButton> buildActionButton(const std::string& action);

private:
    enum class State { Closed, Sliding, Open };

    void buildDrawer(const std::vector<std::string>& actions);
    void slideTo(State);
    void showArrow(State);
    void awaitSecondTap(const ui::Touch& first);
    void run(std::string action, const ui::Touch&);

    Options options_;
    State state_;
    display::TrayGeometry geometry_{};
    Ptr<ui::Group> drawer_;
    ui::NodeRef openingArrow_, closingArrow_;
};

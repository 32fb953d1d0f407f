#pragma once

#include "scoring/quiver/XDisplayShot.h"
#include "scoring/quiver/XDisplayShotSlot.h"
#include "scoring/quiver/trays.h"

// The tray under the face: a slot and an arrow for each that may be shot. It only shows; slots count from 1.
class XDisplayQuiver : public XDisplayItem {
public:
    struct Options {
        Required<scoring::Tray> tray;
        Required<double> maxWidth;
        Required<FaceMeasurements> displayFaceMeasurements;
        bool isNumbered = false;
        Required<std::function<void(int slot, const ui::Touch&)>> arrowTouchCallback;
        Required<std::function<void(int slot)>> recallCallback;   // its slot was tapped twice
        Required<std::function<void(int slot)>> measureCallback;  // one that is to be measured first
        // Shown while the slot is selected; may answer nullptr.
        Required<std::function<Ptr<Component>(int slot)>> metricsOf;
    };
    explicit XDisplayQuiver(Options);

    double realHeight() const { return tray().height; }
    int slotCount() const { return int(places_.size()); }
    const scoring::TraySlot& traySlot(int slot) const { return tray().slots.at(slot - 1); }
    const Ptr<XDisplayShot>& arrow(int slot) const { return places_.at(slot - 1).arrow; }
    bool isOverSlots(ui::Point onStage) const;

    void showScored(int slot, const std::string& label);  // its arrow is the caller's to place
    void showWaiting(int slot);                           // with its arrow in it
    void showWaitingForMetrics(int slot);                 // its arrow comes when the shot is measured
    void showDraft(int slot, const std::string& label);   // while its arrow is dragged

    void showInstruction(bool isShown) { instruction_->visible(isShown); }  // while arrows are left to place

    std::optional<int> selectedSlot() const { return selected_; }
    void selectArrow(std::optional<int> slot);  // one that is selected already is let go
    // The arrows on the face, and what is printed on the tray; the slots stay.
    void hideUnquiveredArrows(bool, std::optional<int> except = {});

    void beckon(int beats = 4);  // for a newcomer: the likeness of the first arrow rises towards the face

protected:
    ui::Group& shotGroup() const { return *shotGroup_; }  // in which the slots have their places

private:
    struct Place {
        Ptr<XDisplayShotSlot> slot;
        Ptr<XDisplayShot> arrow{};
        XDisplayShotSlot::State state = XDisplayShotSlot::State::ForMovement;
        bool isScored() const { return state == XDisplayShotSlot::State::Scored; }
    };
    const scoring::Tray& tray() const { return options_.tray; }
    void addDecoration();
    void addSlot(int slot);
    void addArrow(int slot);
    void setState(int slot, XDisplayShotSlot::State);
    bool tapSlot(int slot, const ui::Tap&);
    void showMetrics();
    void stopBeckoning();

    Options options_;
    Ptr<ui::Group> chaf_, shotGroup_;
    ui::NodeRef instruction_;
    std::vector<Place> places_;
    std::optional<int> selected_;
    Ptr<Component> metricsDisplay_;  // of the selected one
    Ptr<XDisplayShotSlot> beckoning_;
    Scope whileBeckoning_;
};

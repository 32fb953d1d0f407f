#pragma once

#include "scoring/quiver/XDisplayShot.h"
#include "scoring/quiver/XDisplayShotSlot.h"
#include "scoring/quiver/trays.h"

// The tray under the face, with a slot and an arrow for each shot. It only shows, and reports touches. Slots
// count from 1.
class XDisplayQuiver : public XDisplayItem {
public:
    struct Options {
        Required<scoring::Tray> tray;
        Required<double> maxWidth;
        Required<FaceMeasurements> displayFaceMeasurements;
        bool isNumbered = false;
        Required<std::function<void(int slot, const ui::Touch&)>> arrowTouchCallback;
        Required<std::function<void(int slot)>> recallCallback;  // after a double tap on its slot
        // Called after a tap on a slot whose shot is measured before its arrow is placed.
        Required<std::function<void(int slot)>> measureCallback;
        // Makes what is shown while the slot is selected; nullptr: nothing.
        Required<std::function<Ptr<Component>(int slot)>> metricsOf;
    };
    explicit XDisplayQuiver(Options);

    double realHeight() const { return tray().height; }
    int slotCount() const { return int(places_.size()); }
    const scoring::TraySlot& traySlot(int slot) const { return tray().slots.at(slot - 1); }
    const Ptr<XDisplayShot>& arrow(int slot) const { return places_.at(slot - 1).arrow; }
    bool isOverSlots(ui::Point onStage) const;

    void showScored(int slot, const std::string& label);  // the caller places its arrow
    void showWaiting(int slot);
    void showWaitingForMetrics(int slot);                // its arrow appears once the shot is measured
    void showDraft(int slot, const std::string& label);  // while its arrow is dragged

    const std::string& usualInstruction() const { return tray().instruction; }
    void showInstruction(const std::string&);  // above the slots, if this tray has room for a line there

    std::optional<int> selectedSlot() const { return selected_; }
    void selectArrow(std::optional<int> slot);  // a slot that is selected already is deselected
    // Hides the arrows on the face and the texts of the tray, but not the slots.
    void hideUnquiveredArrows(bool, std::optional<int> except = {});

    // Shows a newcomer how to drag: a copy of the first slot rises towards the face.
    void beckon(int beats = 4);

protected:
    ui::Group& shotGroup() const { return *shotGroup_; }  // the slots are placed within it

private:
    struct Place {
        Ptr<XDisplayShotSlot> slot;
        Ptr<XDisplayShot> arrow{};
        XDisplayShotSlot::State state = XDisplayShotSlot::State::ForMovement;
        bool isScored() const { return state == XDisplayShotSlot::State::Scored; }
    };
    const scoring::Tray& tray() const { return options_.tray; }
    double lineRoom() const { return options_.maxWidth - 44; }
    void addDecoration();
    void addSlot(int slot);
    void addArrow(int slot);
    void setState(int slot, XDisplayShotSlot::State);
    bool tapSlot(int slot, const ui::Tap&);
    void showMetrics();
    void stopBeckoning();

    Options options_;
    Ptr<ui::Group> chaf_, shotGroup_;  // `chaf_`: the background and the texts
    Ptr<ui::Text> instruction_;
    std::vector<Place> places_;
    std::optional<int> selected_;
    Ptr<Component> metricsDisplay_;
    Ptr<XDisplayShotSlot> beckoning_;
    Scope whileBeckoning_;
};

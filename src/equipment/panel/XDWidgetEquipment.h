#pragma once

#include <functional>
#include <vector>

#include "XDCommon/rows/XDLaunchPoint.h"
#include "XDCommon/rows/XDLayoutVerticalKVPairs.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "app/routes/equipment.h"
#include "equipment/editors/Gear.h"

class XDProfileButton;

// The archer's current setup with its bow, quiver, sight marks and measurements, and the lists of all
// equipment. Each action looks the current setup up.
class XDWidgetEquipment final : public XDScrollView {
public:
    using Route = route::XDWidgetEquipment;
    XDWidgetEquipment(const Route&, ui::Size room);

private:
    using Gear = equipment::Gear;
    struct GearLine {
        Ptr<XDLaunchPoint> texts;
        Ptr<XDProfileButton> picture;
    };

    void addBanner();
    GearLine addGearLine(Gear::Kind, const char* buttonName);
    void addSetupDetails();
    void addLists();

    void updateText();
    void updateGearLines();
    void updateSightMarks();
    void updateMeasurements();

    void handleGearButton(const ui::Node& pressed, Gear::Kind);
    void handleSubtypeButton(const ui::Node& pressed, const Measurement&);
    void handleChangeConfiguration();
    void handleConfigQuiver(const Gear& quiver);
    void handleSightMarksButton(const Gear& setup);
    void recordMeasurement(const Gear& setup, const Measurement&);

    // An action on the equipment in use at that time. Without a current setup, it is refused.
    std::function<void()> onCurrent(Gear::Kind, std::function<void(const Gear&)> action);

    const Uuid archerUUID_;
    const std::function<void()> update_ = [this] { updateText(); };
    GearLine setup_, bow_, quiver_;
    Ptr<XDLayoutVerticalKVPairs> sightMarks_, measurements_;
};

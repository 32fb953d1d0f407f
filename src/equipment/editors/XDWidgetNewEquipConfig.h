#pragma once

#include "equipment/editors/GearEditor.h"

class XDLaunchPoint;

// Names a new setup, and chooses or adds its bow and its quiver. Those stay even if the setup is not saved.
class XDWidgetNewEquipConfig final : public equipment::GearEditor {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> archerUUID;
    };
    explicit XDWidgetNewEquipConfig(const Options&);

    std::optional<Uuid> doSubmission() override;

private:
    struct Part {
        equipment::Gear::Kind kind;
        const char *buttonName, *nameKey, *missingKey;
        std::optional<Uuid> chosen{};
        Ptr<XDLaunchPoint> line{};
    };
    bool isChanged() const override { return bow_.chosen || quiver_.chosen; }
    void choose(Part&);
    void updateFields();

    Uuid archerUUID_;
    Part bow_{equipment::Gear::Bow, "BOW", "bow", "selectCreateBow"};
    Part quiver_{equipment::Gear::Quiver, "QUIVER", "quiver", "selectCreateQuiver"};
};

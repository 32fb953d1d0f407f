#pragma once

#include "app/Form.h"
#include "data/settings/Setting.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "model/journal/measurements.h"

class XDText;

// The units for new measurements.
inline const Setting<UnitType> measurementUnits{{"gamePreferences", "measurementUnits"}, UnitType::ENGLISH};

// Asks for one measurement of a bow in metric or English units, with a comment and a picture. The next
// measurement begins with the same units, even after Cancel.
class XDisplayBlockingDialogMeasurement final : public XDisplayBlockingDialogTextAndImage, public app::Form {
public:
    struct Amount {
        UnitType unitType = UnitType::ENGLISH;
        int unitCount = 0;  // in the smallest step of these units
    };
    struct Options {
        // Its `boxHeight`, `yInsert` and `callOnOk` are ignored.
        XDisplayBlockingDialogTextAndImage::Options note{};
        Required<const Measurement*> measurement;
        Amount start{};
        Handler<const XDisplayBlockingDialogMeasurement&> callOnOk{};
    };
    explicit XDisplayBlockingDialogMeasurement(const Options&);
    std::optional<std::string> unsaved() const override;

    Amount getMeasurement() const { return amount_; }

private:
    static XDisplayBlockingDialogTextAndImage::Options noteOf(const Options&,
                                                              const XDisplayBlockingDialogMeasurement*);
    void switchTo(UnitType);
    void updateUnitsSlider();

    const Measurement& measurement_;
    const Amount before_;
    Amount amount_;
    Ptr<XDText> amountText_;
    ui::NodeRef stepper_;
};

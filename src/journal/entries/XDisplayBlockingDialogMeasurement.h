#pragma once

#include "app/Form.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "model/journal/measurements.h"

class XDText;

// Asks for one measurement of a bow in either system of units, with a comment and a picture. The system that
// is chosen here becomes the archer's own, also when the dialog is cancelled.
class XDisplayBlockingDialogMeasurement final : public XDisplayBlockingDialogTextAndImage, public app::Form {
public:
    struct Amount {
        UnitType unitType = UnitType::ENGLISH;
        int unitCount = 0;  // in that system's fractions
    };
    struct Options {
        XDisplayBlockingDialogTextAndImage::Options note{};  // its measures and its `callOnOk` are not read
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

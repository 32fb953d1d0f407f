/*
 * Runs the dialog for one measurement on top of the one for comment and picture. `amount_` holds
 * the current units and count; the stepper changes the count, and the grid changes the units. A
 * change of units converts the count and builds a new stepper, since limits and fractions depend
 * on the units. On OK the handler gets the whole dialog and reads the amount, comment and picture
 * from it.
 */
#include "journal/entries/XDisplayBlockingDialogMeasurement.h"

#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/texts/XDText.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "journal/entries/countStepper.h"

namespace {

constexpr double amountMiddle = 64, amountLeft = 110;

}  // namespace

// `measurement_` is a reference, so the measurement must outlive the dialog.
XDisplayBlockingDialogMeasurement::XDisplayBlockingDialogMeasurement(const Options& options)
    : XDisplayBlockingDialogTextAndImage(noteOf(options, this)),
      measurement_(**options.measurement),
      before_(options.start),
      amount_(options.start) {
    contentGroup->appendItem<RadioGrid>(
        {.maxWidth = innerWidth(),
         .titles = {tr("unitsEnglish"), tr("unitsMetric")},
         .chosen = amount_.unitType == UnitType::ENGLISH ? 0 : 1,
         .onChange = [this](int place) { switchTo(place == 0 ? UnitType::ENGLISH : UnitType::METRIC); }});
    amountText_ = contentGroup->appendItem<XDText>({.x = amountLeft,
                                                    .y = amountMiddle - 14,
                                                    .font = BoldFontName,
                                                    .fontSize = 25,
                                                    .color = "DARKER_ORANGE",
                                                    .scalingToWidthX = innerWidth() - amountLeft});
    // Comes after `amountText_` is set, because the new stepper calls `show` at once and that
    // writes to the text.
    updateUnitsSlider();
}

XDisplayBlockingDialogTextAndImage::Options XDisplayBlockingDialogMeasurement::noteOf(
    const Options& options, const XDisplayBlockingDialogMeasurement* dialog) {
    auto note = options.note;
    note.boxHeight = 345;
    note.yInsert = 95;
    // The base class is not yet constructed when this pointer is captured. That is fine as long as
    // it is followed only when OK is pressed.
    note.callOnOk = [dialog, ok = options.callOnOk] { return ok(*dialog); };
    return note;
}

// Other units alone change no measurement, and are remembered in any case.
std::optional<std::string> XDisplayBlockingDialogMeasurement::unsaved() const {
    // The first count is converted in the same way as `switchTo` converts the current one. Start
    // with English units and switch to metric: both sides are the same conversion of the same
    // count, so nothing counts as unsaved.
    const int before = amount_.unitType == before_.unitType
                           ? before_.unitCount
                           : convertedTo(amount_.unitType, measurement_, before_.unitCount);
    return amount_.unitCount == before ? std::nullopt : std::optional(nameOf(measurement_));
}

void XDisplayBlockingDialogMeasurement::switchTo(UnitType units) {
    ui::clearFocus();
    amount_ = {units, convertedTo(units, measurement_, amount_.unitCount)};
    updateUnitsSlider();
    notices().playSound("click");
    measurementUnits.set(units);
}

void XDisplayBlockingDialogMeasurement::updateUnitsSlider() {
    // There is no old stepper on the first call, from the constructor.
    if (stepper_) stepper_->remove();
    const Measurement::Scale& scale = scaleOf(measurement_, amount_.unitType);
    const auto show = [this](int count) {
        amount_.unitCount = count;
        amountText_->setText(amountString(measurement_, amount_.unitType, count));
    };
    stepper_ = contentGroup->add(journal::countStepper(
        {4, amountMiddle, ui::Left}, {.start = amount_.unitCount,
                                      .min = scale.min,
                                      .max = scale.max,
                                      .repeatMs = amount_.unitType == UnitType::METRIC ? 100. : 200.,
                                      .isTyped = true,
                                      .isMeasure = true,
                                      .perWhole = scale.unit.fractionalUnitsPerWhole,
                                      .show = show}));
}

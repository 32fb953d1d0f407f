/*
 * Lets the archer edit the newest mark of a sighting and records the result as a new mark. The
 * constructor fills the rows from that mark and then keeps a snapshot of the fields, against which
 * unsaved input is detected. On OK, the fields are parsed into a setting, which is compared with
 * the old one and stored only if it differs. The snapshot compares raw text, while OK compares
 * parsed values, so retyping a number in another notation can count as unsaved and still record
 * nothing.
 */
#include "equipment/sights/XDisplayBlockingDialogEditMark.h"

#include "XDCommon/texts/XDText.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"

XDisplayBlockingDialogEditMark::XDisplayBlockingDialogEditMark(const Options& options)
    : XDisplayBlockingDialog({.title = tr("labelAndValue", tr("sceneOverlayEditMarkTitle"),
                                          (*options.sighting)->distance->getDisplayString()),
                              .boxHeight = 260,
                              .showCancelButton = true,
                              .callOnOk = [this] { return submit(); }}),
      options_(options),
      previous_((*options.sighting)->getMostRecentMark()) {
    addRows();
    // Has to follow addRows, which creates the fields that are read here.
    before_ = entered();
}

std::array<std::string, 5> XDisplayBlockingDialogEditMark::entered() const {
    // The switch is turned into text as well, so that one array comparison covers all five inputs.
    return {vertical_->getText(), horizontal_->getText(), extension_->getText(), clicker_->getText(),
            std::to_string(reversed_->on())};
}

std::optional<std::string> XDisplayBlockingDialogEditMark::unsaved() const {
    // Typing a value and then restoring the old text counts as nothing unsaved.
    return entered() == before_ ? std::nullopt : std::optional(tr("sceneOverlayEditMarkTitle"));
}

void XDisplayBlockingDialogEditMark::addRows() {
    constexpr double rowPitch = 42, rowHeight = 34, gap = 4;
    // Two fields and the gap fill the right half: an inner width of 300 gives a middle of 150 and
    // fields of (150 - 4) / 2 = 73.
    const double middle = innerWidth() / 2, fieldWidth = (middle - gap) / 2;
    const auto rows = std::make_shared<XD>();
    rows->add(
        ui::box({.at = {0, 0, ui::TopLeft}, .size = {innerWidth(), 4 * rowPitch}, .fill = "TRANSPARENT"}));

    // Starts one pitch too high because nextRow moves down before it draws. The rows therefore
    // begin at 4, 46, 88 and 130.
    double y = gap - rowPitch;
    const auto nextRow = [&](const std::string& title) {
        y += rowPitch;
        const auto label = rows->add(ui::text({.text = title,
                                               .at = {middle - 2 * gap, y + rowHeight / 2, ui::Right},
                                               .font = BoldFontName,
                                               .fontSize = 14,
                                               .align = ui::Align::Right,
                                               .color = "VERY_DARK_ORANGE",
                                               .embossed = true}));
        squeeze(*label, middle - 2 * gap, {.height = rowHeight});
    };
    const auto numberField = [&](const char* name, double value) {
        const auto field = rows->appendItem<TextEntry>({.width = fieldWidth,
                                                        .kind = TextEntry::line,
                                                        .text = shownNumber(value),
                                                        .inputType = ui::Keyboard::Decimal},
                                                       {.x = middle, .y = y});
        field->name = name;
        return field;
    };
    // Without an earlier mark, the fields show the defaults of SightSetting.
    const SightSetting start = previous_ ? previous_->setting : SightSetting{};

    nextRow(tr("sceneOverlayEditMarkSightText"));
    vertical_ = numberField("VERTICAL", start.vPosition);
    horizontal_ = rows->appendItem<TextEntry>({.width = fieldWidth,
                                               .kind = TextEntry::line,
                                               .text = start.hPosition,
                                               .maxLength = validate::maxLengthHorizontalSight},
                                              {.x = middle + fieldWidth + gap, .y = y});
    horizontal_->name = "HORIZONTAL";

    nextRow(tr("sceneOverlayEditMarkExtensionText"));
    extension_ = numberField("EXTENSION", start.extensionNotch);

    nextRow(tr("sceneOverlayEditMarkReversedText"));
    reversed_ = rows->add(ui::toggle({.at = {middle, y + rowHeight / 2, ui::Left}, .on = start.reversed}));
    reversed_->name = "REVERSED";

    nextRow(tr("sceneOverlayEditMarkClickerText"));
    clicker_ = numberField("CLICKER", start.clickerPosition);

    assertContentGroup(rows);
}

bool XDisplayBlockingDialogEditMark::submit() {
    const auto setting = validateValues();
    // False is returned only for invalid input; an unchanged mark and a refusal both count as
    // done.
    if (!setting) return false;
    // A first mark has nothing to be compared with, so it is recorded even if the defaults were
    // left as they are.
    if (previous_ && *setting == previous_->setting) {
        notices().infoMessage(tr("sceneAdjustmentsMarkNoChange"));
        return true;
    }
    const XLogicSighting& sighting = **options_.sighting;
    // The sighting may have disappeared while the dialog was open, so its existence is checked
    // just before writing.
    if (XLogicSighting::doesSightingExist(sighting.uuid))
        sighting.recordMark(*setting);
    else
        refuse();  // it was deleted on another device meanwhile
    // Also runs after a refusal, but not when the mark was unchanged.
    if (options_.callOnOk) options_.callOnOk();
    return true;
}

std::optional<SightSetting> XDisplayBlockingDialogEditMark::validateValues() {
    // Writes the number only if the text could be read, and otherwise shows the archer the
    // offending text.
    const auto read = [this](const TextEntry& field, double& number, std::string_view complaintKey) {
        const auto reading = scaleReadingIn(field.getText());
        if (reading)
            number = *reading;
        else
            notices().ask(scope_, tr("invalidValue"), tr(complaintKey, field.getText()), {tr("ok")},
                          [](int) {});
        return reading.has_value();
    };
    // The horizontal position is kept as text and is not parsed; its field only limits the length.
    SightSetting setting{.hPosition = horizontal_->getText(), .reversed = reversed_->on()};
    // The chain stops at the first unreadable value, so the archer gets one complaint at a time,
    // even if several fields are wrong.
    const bool isValid = read(*vertical_, setting.vPosition, "sceneOverlayEditMarkVerticalPosition") &&
                         read(*clicker_, setting.clickerPosition, "sceneOverlayEditMarkClickerPosition") &&
                         read(*extension_, setting.extensionNotch, "sceneOverlayEditMarkExtensionPosition");
    return isValid ? std::optional(setting) : std::nullopt;
}

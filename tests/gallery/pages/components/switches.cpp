/*
 * Lays out check boxes, radio buttons and mock text entries in their various states under
 * headings. Short items stand side by side in a row, while those with long text go straight into
 * the column with a width limit. Both pages only build the sheet and take no snap themselves.
 */
#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/rows/XDRadioButton.h"
#include "base/time/Clock.h"
#include "display/rows/XDisplayItemRadioWithDateRange.h"
#include "display/rows/XDisplayMockTextEntry.h"
#include "gallery/Sheet.h"

namespace {

const Page switches("switches", [](Sheet& sheet) {
    XDLayoutVertical& column = *sheet.column;
    // One long sentence serves wherever an item has to squeeze its text into the width it is
    // given.
    const std::string sentence = tr("languageChangedRestart", "Français"), icon = "icons/warning.png";

    sheet.heading("Check boxes: on, dimmed, without a title; with an icon and squeezed");
    auto row = sheet.row();
    row->appendItem<XDCheckbox>({.title = tr("arrows"), .isChecked = true});
    row->appendItem<XDCheckbox>({.title = tr("language")})->setTextAlpha(.6);
    row->appendItem<XDCheckbox>({.title = ""});
    column.appendItem<XDCheckbox>({.maxWidth = Sheet::width, .title = sentence, .icon = icon});

    sheet.heading("Radios: on, off; with a subtitle; with an icon and squeezed");
    // The variable is pointed at a new row; without this the radios would join the check boxes
    // above.
    row = sheet.row();
    row->appendItem<XDRadioButton>({.title = tr("arrows"), .isChecked = true});
    row->appendItem<XDRadioButton>({.title = tr("language")});
    column.appendItem<XDRadioButton>({.title = tr("language"), .subtitle = tr("selectLanguage")});
    column.appendItem<XDRadioButton>(
        {.maxWidth = Sheet::width, .title = sentence, .subtitle = sentence, .icon = icon});

    sheet.heading("Mock text entries: filled, required and empty, squeezed");
    // A plain XD holds the entries, which are placed by hand at y 16, 51 and 86, so 35 apart.
    const auto entries = column.appendItem<XD>({});
    entries->appendItem<XDisplayMockTextEntry>({.rectWidth = 185, .textValue = "Marian"}, {.y = 16});
    entries->appendItem<XDisplayMockTextEntry>({.rectWidth = 185, .isRequired = true}, {.y = 51});
    entries->appendItem<XDisplayMockTextEntry>({.rectWidth = 290, .textValue = sentence}, {.y = 86});
});

const Page dateRange("dateRange", [](Sheet& sheet) {
    sheet.heading("Radio with a date range: off, on");
    // The range ends at the clock's present time and starts 30 * 86400 = 2,592,000 seconds
    // earlier, which is thirty days.
    for (const bool isChecked : {false, true})
        sheet.column->appendItem<XDisplayItemRadioWithDateRange>(
            {.maxWidth = Sheet::width,
             .title = tr("arrows"),
             .isChecked = isChecked,
             .startTimeStamp = Clock::epoch() - 30 * 86400,
             .endTimeStamp = Clock::epoch()});
});

}  // namespace

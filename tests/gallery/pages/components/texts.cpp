/*
 * Puts the text items on one sheet, grouped by heading, and takes a single picture at the end.
 * Long text is shown both scaled to a width and given a width as an explanation.
 */
#include "XDCommon/layouts/XDWidgetTitleBox.h"
#include "XDCommon/texts/XDTextTimeSince.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/time/Clock.h"
#include "display/items/XDisplaySceneTitle.h"
#include "display/items/XDisplaySortingText.h"
#include "gallery/Sheet.h"

namespace {

const Page texts("texts", [](Sheet& sheet) {
    XDLayoutVertical& column = *sheet.column;
    const std::string sentence = tr("selectLanguageOfChoice") + ' ' + tr("doNotInterrupt");

    sheet.heading("Titles");
    column.appendItem<XDisplaySceneTitle>({.title = tr("selectLanguage")}, {.x = Sheet::width / 2});
    column.appendItem(newSlidePanelTitle({.text = tr("language"), .x = 0}));

    sheet.heading("Labels: left, centred, right, squeezed; an explanation");
    // The three labels share one holder and so one line. Their x is the point they align to: 0 for
    // left, half the width for centred, the full width for right.
    const auto line = column.appendItem<XD>({});
    line->appendItem<XDText>({.text = tr("arrow")});
    line->appendItem<XDText>({.text = tr("warning"), .x = Sheet::width / 2, .align = ui::Align::Centre});
    line->appendItem<XDText>({.text = tr("arrows"), .x = Sheet::width, .align = ui::Align::Right});
    column.appendItem<XDText>({.text = sentence, .scalingToWidthX = Sheet::width});
    column.appendItem(newSplaination({.text = sentence, .width = Sheet::width}));

    sheet.heading("Time since");
    // This one never gets a time, which shows the item before its first update.
    column.appendItem<XDTextTimeSince>({.prefix = tr("qelCloud")});
    // Half a minute, five minutes, an hour and a minute, and two days and five minutes (173,100
    // seconds), to reach different units.
    for (const int seconds : {30, 300, 3660, 2 * 86400 + 300})
        column.appendItem<XDTextTimeSince>({.prefix = tr("qelCloud")})->updateTime(Clock::epoch() - seconds);

    sheet.heading("Titled box");
    const auto box =
        column.appendItem<XDWidgetTitleBox>({.maxWidth = Sheet::width, .titleString = tr("warning")});
    // The width is asked of the box, so the text allows for the room its frame takes.
    box->appendItem<XDText>({.text = sentence, .width = box->availableContentWidth()});

    sheet.heading("Sorting text");
    column.appendItem<XD>({})
        ->appendItem<XDisplaySortingText>({}, {.x = Sheet::width - 5, .y = 10})
        ->updateText(tr("language"));
    sheet.snap("");
});

}  // namespace

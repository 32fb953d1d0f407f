/*
 * Shows keyword and value rows, a descriptor row and item headings, in both roomy and cramped
 * forms. Everything goes into the sheet's one column from top to bottom, and the callbacks do
 * nothing because only the looks matter.
 */
#include "XDCommon/rows/XDLayoutVerticalKVPairs.h"
#include "display/rows/XDisplayDescriptorAndValue.h"
#include "display/rows/XDisplayItemHeading.h"
#include "gallery/Sheet.h"

namespace {

const Page facts("facts", [](Sheet& sheet) {
    XDLayoutVertical& column = *sheet.column;
    // Two translations joined by a space make a text long enough to try wrapping, in the
    // multi-line row and again in the open heading.
    const std::string sentence = tr("selectLanguageOfChoice") + ' ' + tr("doNotInterrupt");

    sheet.heading("Keyword and value: plain, squeezed, with a button");
    // The first two pairs are filled by position, as id, keyword and value. The third names its
    // fields because it also sets buttonOptions.
    column.appendItem<XDLayoutVerticalKVPairs>(
        {.maxWidth = Sheet::width,
         .pairsList = {{"plain", tr("language"), "Français"},
                       {"squeezed", tr("selectLanguageOfChoice"), tr("doNotInterrupt")},
                       {.id = "button",
                        .keywordText = "Distance",
                        .valueText = "70 m",
                        .buttonOptions = {{"DISTANCE", [] {}, {.size = 20}}}}}});

    sheet.heading("On several lines: with a button, with a toggle");
    column.appendItem<XDKeywordValue>({.maxWidth = Sheet::width,
                                       .keywordText = tr("language"),
                                       .valueText = sentence,
                                       .isMultiLine = true,
                                       .buttonOptions = {{"TARGETSIZE", [] {}, {.size = 40}}}});
    // The toggle has a single state, whose value true is also the initial value, so the two must
    // be changed together.
    column.appendItem<XDKeywordValue>(
        {.maxWidth = Sheet::width,
         .keywordText = "Timer",
         .valueText = "120 s",
         .isMultiLine = true,
         .toggleOptions = XDToggleButton::Options{.states = {{true, "btns/toggles/timer.png"}},
                                                  .initialValue = true,
                                                  .callback = [](const XDToggleButton::State&) {},
                                                  .size = 40}});

    sheet.heading("Descriptor and value");
    column.appendItem<XDisplayDescriptorAndValue>({.keywordText = tr("language"), .valueText = "Español"});

    sheet.heading("Headings: closed; open, with a count and a warning");
    // Returns the new heading, so that a caller can go on to set its count and explanation; the
    // closed heading needs neither.
    const auto heading = [&](const std::string& title, bool isOpen) {
        return column.appendItem<XDisplayItemHeading>({.maxWidth = Sheet::width,
                                                       .title = title,
                                                       .iconPath = "qelIcons/archeryTarget.png",
                                                       .isSelected = isOpen});
    };
    heading(tr("language"), false);
    const auto open = heading(tr("selectLanguageOfChoice"), true);
    // The count and the red text are set after the heading has been appended, so they also
    // exercise changes to a heading that is already in place.
    open->setRightText("0/12");
    open->setSplainationText(sentence, "RED_MEDIUM");
});

}  // namespace

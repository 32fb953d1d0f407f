/*
 * Gives the pages of the round wizards their common look: a centred title between the wizard's
 * arrows, and below it rows with a button or a stepper. Derived pages add their rows through the
 * helpers here. A counter changes the caller's number directly, so there is no value to copy back
 * when the page is left.
 */
#include "rounds/custom/WizardPage.h"

#include "display/rows/XDisplayLaunchPoint.h"

namespace rounds {

WizardPage::WizardPage(double width, const std::string& title, double yItemGap)
    : XDLayoutVertical({.maxWidth = width, .yItemGap = yItemGap}) {
    const auto top = appendItem<XD>({.box = {.fixedHeight = arrowSize}});
    // The title keeps clear of an arrow and a gap of 6 on both sides: a width of 320 leaves 320 -
    // 2 * 42 = 236.
    const auto text = top->appendItem<XDText>({.text = title,
                                               .font = BoldFontName,
                                               .fontSize = 20,
                                               .color = "DARK_ORANGE",
                                               .scalingToWidthX = width - 2 * (arrowSize + 6)});
    const ui::Size size = text->measure();
    // Centres the measured text: at a width of 320, a title of 200 by 20 goes to x = 60, y = 8.
    text->moveTo((width - size.w) / 2, (arrowSize - size.h) / 2);
}

Ptr<XDLaunchPoint> WizardPage::addRow(const Asked& asked) {
    // The action keeps a copy of the function, because asked may be a temporary that is gone
    // before the press.
    return appendItem<XDisplayLaunchPoint>({.maxWidth = availableContentWidth(),
                                            .description = asked.heading,
                                            .data1Text = "",
                                            .data2Text = "",
                                            .buttonName = asked.button,
                                            .releaseAction = [ask = asked.ask](const ui::Touch&) { ask(); }});
}

Ptr<XDLaunchPoint> WizardPage::addStepper(const std::string& heading, StepperRow::Options options) {
    constexpr double left = 10;
    const auto row =
        appendItem<XDisplayLaunchPoint>({.maxWidth = availableContentWidth(), .description = heading});
    row->appendItem<StepperRow>(std::move(options), {.x = left});
    return row;
}

StepperRow::Options WizardPage::counter(double width, const std::string& name, int& count, int most,
                                        std::function<std::string(int)> text) {
    // Both functions refer to count itself and read it at each call. The clamp makes the ends
    // firm: with most = 20, a step up from 20 stays at 20, and a step down from 1 stays at 1.
    return {.maxWidth = width,
            .name = name,
            .step = [&count, most](int direction) { count = std::clamp(count + direction, 1, most); },
            .text = [&count, text] { return text(count); }};
}

}  // namespace rounds

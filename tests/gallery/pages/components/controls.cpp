/*
 * Lays out sample sliders, progress bars, tabs, a scroll view and a slide panel on gallery sheets.
 * Each Page constant pairs a name with a function that receives a Sheet, and most of these
 * functions append widgets to the sheet's column under headings that say which case follows. The
 * slide panel page also drives its widget, taking one picture before the tap and one after it.
 */
#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "XDCommon/tabs/XDTabBar.h"
#include "XDCommon/texts/standardTexts.h"
#include "display/panels/XDisplaySlidePanel.h"
#include "display/panels/XDisplayTabbedPanels.h"
#include "display/sliders/XDisplayDualSlider.h"
#include "display/sliders/XDisplayProgress.h"
#include "display/sliders/XDisplaySlider.h"
#include "display/sliders/XDisplayTransparencySlider.h"
#include "gallery/Sheet.h"

namespace {

// Language key shared by the dual slider and the progress bars, which both have two numbers to put
// in their text.
constexpr char twoNumbers[] = "xlRoundArrow_several";

// Long translated text that serves wherever a title or an explanation has to cope with little
// room.
std::string sentence() {
    return tr("languageChangedRestart", "Français");
}

const Page sliders("sliders", [](Sheet& sheet) {
    XDLayoutVertical& column = *sheet.column;
    sheet.heading("Sliders: whole numbers; squeezed; two values; transparency");
    column.appendItem<XDisplaySlider>(
        {.title = tr("arrows"), .initialValue = 30, .minValue = 1, .maxValue = 60, .isInteger = true},
        {.x = 52});
    // The initial value equals the minimum, so this slider starts at the very end of its range
    // while its long title has to fit in the sheet's width.
    column.appendItem<XDisplaySlider>(
        {.maxWidth = Sheet::width, .title = sentence(), .initialValue = .25, .minValue = .25, .maxValue = 1});
    column.appendItem<XDisplayDualSlider>(
        {.titleLangKey = twoNumbers, .ranges = {{{0, 9}, {0, 9}}}, .initialValues = {3, 4}}, {.x = 52});
    column.appendItem<XDisplayTransparencySlider>(
        {.title = tr("arrows"), .initialValue = .5, .onTransparencyChange = [](double) {}},
        {.x = Sheet::width / 2});

    sheet.heading("Progress: begun; under way; nothing to do");
    // Only the first pair spells out its type; the list's element type is deduced from it, and the
    // other braces convert to the same pair of ints. The last one, {0, 0}, gives a maximum of
    // zero, so nothing here may assume that a share can be computed by dividing by it.
    for (const auto& [done, all] : {std::pair{0, 120}, {45, 120}, {0, 0}})
        column.appendItem<XD>({})->appendItem<XDisplayProgress>(
            {.langKey = twoNumbers, .maxValue = all, .currentValue = done}, {.x = -8, .y = 5});
});

// Tab panel without content, for pages where only the tab bar matters. The one string fills both
// of the last two panel options, so an empty title also gives an empty name.
struct EmptyPanel final : XDTabPanel {
    explicit EmptyPanel(const std::string& name) : XDTabPanel({Sheet::width, 0, name, name}) {}
    void render() override {}
};

// Takes a plain Component so that it can serve both as a direct call on the scroll view and as the
// content builder of a tabbed panel.
void fill(Component& column) {
    for (const char* key : {"arrows", "language", "warning", "selectLanguage"})
        column.appendItem<XDCheckbox>({.title = tr(key)});
}

const Page tabs("tabs", [](Sheet& sheet) {
    XDLayoutVertical& column = *sheet.column;
    // Makes one EmptyPanel per title, in the order given, and passes empty titles on unchanged.
    const auto bar = [&](const std::vector<std::string>& titles) {
        XDTabBar::Options options{.maxWidth = Sheet::width, .uniqueNameForTabBar = "gallery"};
        for (const std::string& title : titles)
            options.tapPanels.push_back(std::make_shared<EmptyPanel>(title));
        column.appendItem<XDTabBar>(options);
    };
    sheet.heading("Tab bars: roomy; crowded, with an empty title");
    bar({tr("arrows"), tr("language")});
    bar({tr("selectLanguage"), tr("arrow"), "", tr("language"), tr("warning"), tr("qelCloud")});

    sheet.heading("Scroll view");
    fill(*column.appendItem<XDScrollView>({.maxWidth = Sheet::width, .maxHeight = 100}));

    sheet.heading("Tabbed panels, with warnings");
    // Only "A" has a builder. "A" and "C" pass true as their third value, and they are also the
    // two panels whose icons are shown below; "B" leaves the value out.
    const auto panels = column.appendItem<XDisplayTabbedPanels>(
        {.maxWidth = Sheet::width,
         .maxHeight = 150,
         .reportId = "report",
         .tabData = {
             {"A", tr("arrows"), true, fill}, {"B", tr("selectLanguage")}, {"C", tr("warning"), true}}});
    panels->showIcon("A");
    panels->showIcon("C");
});

// Adds its title and text in doOnOpening rather than on construction, so the contents depend on
// the panel being opened.
struct Advice final : XDisplaySlidePanel {
    using XDisplaySlidePanel::XDisplaySlidePanel;
    void doOnOpening() override {
        slideGroup().appendItem(newSlidePanelTitle({.text = tr("language")}));
        slideGroup().appendItem(
            newSplaination({.text = sentence(), .at = {5, 44, ui::TopLeft}, .width = 240}));
    }
};

const Page slidePanel("slidePanel", [](Sheet& sheet) {
    sheet.heading("Slide panel");
    sheet.show<Advice>({.name = "advice",
                        .panelWidth = 250,
                        .panelHeight = 300,
                        .fillColor = "LIGHT_YELLOW",
                        .sliderThumbImage = "slideTabs/sliderThumbGroups.png",
                        .thumbHint = tr("groups")},
                       {.x = 320, .y = 40});
    // The closed picture has to come before the tap. Time is then advanced so that the second
    // picture shows the panel after it has had time to slide.
    sheet.snap("closed");
    sheet.tap("#THUMB");
    sheet.advance(400);
    sheet.snap("open");
});

}  // namespace

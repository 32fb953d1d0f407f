/*
 * Opens overlays on top of the scene that is showing and takes their pictures. Pages are static
 * objects that pair a name with a function; that function opens an overlay through nav(), lets the
 * sheet's clock run, and snaps under a step name. The two helpers supply content as callables: one
 * yields a list of choices, the other builds a column from the width its host gives it. The colour
 * picker page opens its picker without a snap of its own.
 */
#include "XDCommon/effects/utilsColorPicker.h"
#include "app/routes/display.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicUser.h"

namespace {

const Page editableChoice("editableChoice", [](Sheet& sheet) {
    // Returns a callable, not the list itself. The inner lambda outlives this call, so it copies
    // count and areEditable with [=]; references would dangle. With (4, true) it yields "3 arrows
    // at 5 m" to "3 arrows at 20 m": the third field is true for the second item alone, and the
    // last one is true for items 2 to 4 and false for the first.
    const auto stations = [](int count, bool areEditable) {
        return [=] {
            std::vector<ChoiceItem> items;
            for (int i = 1; i <= count; ++i)
                items.push_back({"3 arrows at " + std::to_string(5 * i) + " m", "60 cm field face", i == 2,
                                 areEditable && i > 1});
            return items;
        };
    };
    nav().overlay(nav().showing(),
                  route::OverlayEditableChoice{.title = "Next end", .items = stations(14, false)});
    sheet.advance(1000);
    sheet.snap("plain");
    nav().overlay(nav().showing(), route::OverlayEditableChoice{
                                       .title = "Stations",
                                       .description = tr("pleaseMakeAChoice") + ' ' + tr("doNotInterrupt"),
                                       .addLabel = "New station",
                                       .items = stations(4, true)});
    sheet.advance(1000);
    sheet.snap("editable");
});

// Serves as the content callback of both scrolling overlays. Text starts at x 8 and is 16 narrower
// than the host, which leaves 8 free on either side: a host of 300 gives 284. Thirty repeats make
// the column long enough for the drag to have something to scroll.
ui::NodeRef paragraphs(const route::OverlayScrollingView::Host& host) {
    const auto column = std::make_shared<XDLayoutVertical>(XDLayoutVertical::Options{
        .maxWidth = host.maxWidth, .frameStyle = styles::scrollViewInternal, .yItemGap = 8});
    for (int i = 0; i < 30; ++i)
        column->appendItem<XDText>({.text = tr("doNotInterrupt"), .x = 8, .width = host.maxWidth - 16});
    return column;
}

const Page scrollingView("scrollingView", [](Sheet& sheet) {
    nav().overlay(nav().showing(), route::OverlayScrollingView{.title = "Account",
                                                               .subtitle = "Robin",
                                                               .archer = fetchCurrentUser()->uuid,
                                                               .content = paragraphs});
    sheet.advance(1000);
    sheet.snap("titled");
    nav().overlay(nav().showing(), route::OverlayScrollingView{.titleImage = "titles/qelCloud.png",
                                                               .subtitle = "Robin",
                                                               .hideSubmit = true,
                                                               .content = paragraphs});
    // A short wait here, since the drag brings 600 of its own before the picture.
    sheet.advance(100);
    sheet.drag({160, 400}, {160, 200}, 600);
    sheet.snap("scrolled");
});

const Page colorPicker("colorPicker", [](Sheet& sheet) {
    sheet.column->appendItem<XDText>({.text = tr("doNotInterrupt"), .width = Sheet::width, .fontSize = 25});
    utilsColorPicker::show(nav().showing(), {}, {0, .4, .8, .7});
});

}  // namespace

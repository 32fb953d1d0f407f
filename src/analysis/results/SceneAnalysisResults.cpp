/*
 * Builds the full-screen page of one report: a background, a scrolling area with the graph, and a
 * header. open lays out the page from the route, which brings the archer, the report and its
 * manager; the graph item inside fetches and draws the result by itself. didShow hides the quick
 * tabs.
 */
#include "analysis/results/SceneAnalysisResults.h"

#include "analysis/results/XDisplayAnalysisGraphicTwo.h"
#include "app/look/covers.h"
#include "app/look/frames.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/panels/XDSceneHeader.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "platform/screen.h"
#include "platform/widgets.h"

void SceneAnalysisResults::open(const Route& route) {
    constexpr double top = XDSceneHeader::contentTop;
    const auto [width, height] = screenSize();
    view->add(createBackground());
    const auto page = view->add<XD>({}, {ui::screen().left, ui::screen().top});

    // The graph has no background of its own.
    const auto area = page->add(ui::scrollView({.at = {0, top, ui::TopLeft},
                                                .size = {width, height - top},
                                                .bar = appColors::SCROLLVIEW_SCROLLBAR,
                                                .barStays = true}));
    area->content().add<XDisplayAnalysisGraphicTwo>({.archerUUID = route.archerUUID,
                                                     .reportItem = route.reportItem,
                                                     .reportMgr = route.reportMgr,
                                                     .maxWidth = width},
                                                    {0, 8});
    // This line and the header are added after the scrolling area, so that they lie over it.
    page->add(ui::box({.at = {0, top, ui::TopLeft}, .size = {width, 2}, .fill = {"ORANGE", .75}}));
    page->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = tr("sceneAnalysisResultsTitle"),
                                     .backCallback = [this] { handleBackKeyReleased(); },
                                     .homeCallback = goHome,
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->tellWhose(route.archerUUID);
}

void SceneAnalysisResults::didShow() {
    // What hide() returns is kept in scope_, so it lives as long as that scope and not just for
    // this statement.
    scope_.keep(gQuickTabs().hide());
}

/*
 * Lists the videos of the build settings as rows below the header, or a line of text if there are
 * none. The rows are made once, in the constructor, and their buttons play the video in a popup;
 * open() just hands the archer of the route to the header.
 */
#include "menu/academy/SceneAcademy.h"

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/popups/XDBlockingYouTube.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"
#include "display/rows/XDisplayLaunchPoint.h"

SceneAcademy::SceneAcademy()
    : PaperScene({.title = tr("academy_Title"), .profileCallback = XDProfileButton::DEFAULT}) {
    const auto area = page->add(scrollingArea({0, contentTop, width, height - contentTop}));
    page->add(ui::line({.points = {{0, contentTop}, {width, contentTop}}, .line = "ORANGE", .lineWidth = 2}));
    const auto column = area->content().add<XDLayoutVertical>({.maxWidth = width, .yItemGap = 10}, {0, 5});

    const auto& videos = buildSettings().videos;
    if (videos.empty())
        column->appendItem(newSplaination({.text = tr("academy_empty"), .at = {5, 0, ui::TopLeft}}));
    // Goes by reference because the handlers below keep a reference to `video`: a copy made by the
    // loop would be gone before the first tap.
    for (const BuildSettings::Video& video : videos)
        column->appendItem<XDisplayLaunchPoint>(
            {.description = video.title.shown(),
             .data2Text = tr("academy_descriptionAndLength", video.description.shown(), video.length),
             .buttonName = "PLAY_VIDEO",
             .releaseAction = [this, &video] { playVideo(video); }});
}

void SceneAcademy::open(const Route& route) {
    // Whoever comes here must name an archer in the route, as the value is taken straight out of
    // it.
    header->setArcherUUID(*route.archerUUID);
}

void SceneAcademy::playVideo(const BuildSettings::Video& video) {
    nav().popup<XDBlockingYouTube>(scope_, {.videoId = video.id});
}
